export { AppSyncService } from './AppSyncService';
export { clearDevice } from '@/data/collections/deviceOwner';
export { forgetLearnerData, hasLearnerData } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
