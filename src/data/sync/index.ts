export { AppSyncService } from './AppSyncService';
export { clearDevice } from '@/data/collections/deviceOwner';
export { forgetDeletedAccount, forgetLearnerData, hasLearnerData } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
