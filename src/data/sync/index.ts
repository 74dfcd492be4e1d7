export { AppSyncService } from './AppSyncService';
export { DailySyncService } from './DailySyncService';
export { clearDevice } from './deviceOwner';
export { forgetLearnerData, hasLearnerData } from './learnerStores';
export { UserDataSyncService } from './UserDataSyncService';
