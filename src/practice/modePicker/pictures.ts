import Keyboardcopy from '../../../assets/images/Keyboardcopy.png';
import darknesscopy from '../../../assets/images/darknesscopy.png';
import darknesscopykey from '../../../assets/images/darknesscopykey.png';
import howcopy from '../../../assets/images/howcopy.png';

/** Pictures of copying: the sentence above, and the keyboard below. */
export const copyPictures = {
  light: { upper: howcopy, lower: Keyboardcopy },
  dark: { upper: darknesscopy, lower: darknesscopykey },
};
