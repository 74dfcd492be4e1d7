import { cacheStorage } from './cacheStorage';
import { secureStorage } from './secureStorage';
import { storage } from './storage';

export { cacheStorage, secureStorage, storage };
export default { storage, secureStorage, cacheStorage };
