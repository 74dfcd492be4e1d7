export { BookShelfCard } from './BookShelfCard';
export { FootprintPanel } from './FootprintPanel';
export { GoalGauge } from './GoalGauge';
export { LearningStats } from './LearningStats';
export { RecentPerformancePanel } from './RecentPerformancePanel';
