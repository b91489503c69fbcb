import { uploadWorkPictureApi } from '@/api/repair_api'
import { Refusal, succeeded } from '@/config/verdict'

/** The `uploader` of `pv-upload` for the photos of a handling step. They are filed under estate and customer. */
export const workPictureUploader = (serviceId: string | number, custId: string | number = '') => async (file: File) => {
  const reply = await uploadWorkPictureApi(file, `${serviceId}${custId}`)
  if (!succeeded(reply, { status: 's' }) || !reply.imgUrl) throw new Refusal()
  return { filePath: reply.imgUrl }
}
