import { shallowRef } from 'vue'
import { postGrowthValueApi } from '@/api/account_api'
import { uploadImgOldApi } from '@/api/common_api'
import { succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import { reportCampaignTask } from '@/utils/campaign/task-report'
import { chooseMedia } from '@/utils/phone/choose-media'
import { completePointsTask, pointsTasks } from '@/utils/points/finished-tasks'
import { useSending } from '@/utils/requests/busy'
import { toastNext } from '@/utils/screen/toast-next'
import { applyForChange, asker } from './profile-changes'

const FAILED = '头像更新失败,请稍后再试'

async function reward() {
  reportCampaignTask()
  const task_events = ['JF0005', 'CZZ0005'].map(task_code => ({ task_code, note: '更换头像' }))
  const growth = postGrowthValueApi({ ...asker(), cust_id: useStore().userInfo.cust_id, task_events }).catch(() => undefined)
  await completePointsTask(pointsTasks.changeAvatar)
  toastNext((await growth)?.result?.comment)
}

/** Pick, crop, upload, apply. The picture on the page stays until the platform has passed the new one. */
export function useAvatarChange() {
  const { run, step } = useSending([], { notice: '上传中...' })
  /** The picked picture while it is being cropped. */
  const picked = shallowRef<File>()

  async function pick() {
    [picked.value] = await chooseMedia({ explain: true })
  }

  const submit = (cropped: File) => run(async () => {
    picked.value = undefined
    const uploaded = await step(() => uploadImgOldApi(cropped, 'headIcon'), {
      success: reply => succeeded(reply, { code: 1000 }) && Boolean(reply.result?.filePath),
      failure: FAILED,
      refusal: () => FAILED,
    })
    const path = uploaded?.result?.filePath
    const { avatarUrl = '' } = useStore().userInfo
    if (!path || !await step(() => applyForChange('avatar', avatarUrl, path), { success: { code: 1000 }, failure: FAILED })) return
    // Said before any award: nothing else tells why the old picture is still there.
    toast('修改头像需平台审核，审核通过后显示')
    void reward()
  })

  return { picked, pick, submit }
}
