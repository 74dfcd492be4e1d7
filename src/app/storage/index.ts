export { cacheStorage } from './cacheStorage';
export { secureStorage } from './secureStorage';
export { storage } from './storage';
