/** Of a picture that learners send. The app asks before it sends one, the services check it. */
export const LARGEST_PICTURE_MB = 5;
