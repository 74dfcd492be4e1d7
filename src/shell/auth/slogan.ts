/** The slogan that is shown together with the app's name. */
export const SLOGAN = '沉浸式英语学习体验';
