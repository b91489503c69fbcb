/** `prizeType` in pools, draws and winning records. Exchange shops number their items otherwise. */
export const prizeType = { points: 1, coupon: 2, goods: 3, nothing: 6, oneMore: 7, named: 8, shopOffer: 9 }
