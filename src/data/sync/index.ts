export { AppSyncService } from './AppSyncService';
export { clearDevice } from '@/data/collections/deviceOwner';
export { forgetDeletedAccount, forgetLearnerData, hasLocalDataToUpload, hasUnsentChanges } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
