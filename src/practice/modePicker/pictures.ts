import Keyboardcopy from '../../../assets/images/Keyboardcopy.webp';
import darknesscopy from '../../../assets/images/darknesscopy.webp';
import darknesscopykey from '../../../assets/images/darknesscopykey.webp';
import howcopy from '../../../assets/images/howcopy.webp';

/** Pictures of copying: the sentence above, and the keyboard below. */
export const copyPictures = {
  light: { upper: howcopy, lower: Keyboardcopy },
  dark: { upper: darknesscopy, lower: darknesscopykey },
};
