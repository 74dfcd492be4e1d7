export { AppSyncService } from './AppSyncService';
export { clearDevice } from '@/data/collections/deviceOwner';
export { forgetDeletedAccount, forgetLearnerData, hasLocalDataToUpload } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
