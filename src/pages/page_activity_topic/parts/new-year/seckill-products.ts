/*
 * Turns two fixed tables into product lists, each entry a name with its picture's address. A
 * table's key is the picture's file name without the extension, and its value is the name.
 */
import { picture } from './campaign'

/**
 * The list keeps the order in which the table is written, as none of its keys is a whole number.
 * `tangerine` gives the name '砂糖橘礼盒5斤' with `picture('seckill/tangerine.png')`.
 */
const products = (names: Record<string, string>) => Object.entries(names).map(([file, name]) => ({ name, img: picture(`seckill/${file}.png`) }))

export const seckillList1 = products({
  tangerine: '砂糖橘礼盒5斤', chestnut: '迁西甘栗仁', peanuts: '蒜香花生2袋', candy: '什锦喜糖桶', cookie: '黄油曲奇礼盒',
  dumpling: '手工水饺家庭装', 'cut-of-meat': '原切牛排6片', lobster: '冰鲜大龙虾', fish: '年年有余黄鱼礼盒', 'cooked-rice': '东北新米10斤',
  'honey-pot': '百花蜂蜜两瓶装', 'wine-glass': '干红葡萄酒双支', teapot: '白瓷茶具套装', 'red-paper-lantern': '新春灯笼一对',
  'red-envelope': '烫金红包20枚', cherries: '车厘子2斤', 'red-apple': '冰糖心苹果', 'poultry-leg': '五香扒鸡', mushroom: '山珍菌菇礼盒',
})

export const seckillList2 = products({
  strawberry: '奶油草莓2斤', 'kiwi-fruit': '红心猕猴桃', grapes: '阳光玫瑰葡萄', pineapple: '金钻凤梨', 'glass-of-milk': '纯牛奶24盒',
  egg: '散养土鸡蛋30枚', 'chocolate-bar': '黑巧克力礼盒', shortcake: '草莓奶油蛋糕', 'hot-beverage': '挂耳咖啡20包', 'pot-of-food': '团圆火锅套餐',
  shrimp: '深海大虾3斤', crab: '鲜活梭子蟹', bouquet: '新春年宵花', 'potted-plant': '发财树盆栽', 'teddy-bear': '柔软抱枕',
  scarf: '红色羊毛围巾', socks: '鸿运袜5双', luggage: '轻便旅行箱',
})
