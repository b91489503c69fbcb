/** For a style that is written by code: it doesn't pass the build step that knows `rpx`, and must follow the screen's width too. */
export const inRpx = (size: number) => `calc(${size} * var(--rpx))`
