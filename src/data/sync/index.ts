export { AppSyncService } from './AppSyncService';
export { DailySyncService } from '@/data/collections/DailySyncService';
export { clearDevice } from '@/data/collections/deviceOwner';
export { forgetLearnerData, hasLearnerData } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
