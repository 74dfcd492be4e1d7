export { DailySyncService } from './DailySyncService';
