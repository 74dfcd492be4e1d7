// Stands in until the sync folder has its service.
export const AppSyncService = { uploadBeforeLogout: async (): Promise<void> => {} };
export const hasLearnerData = async (): Promise<boolean> => false;
export const forgetLearnerData = async (): Promise<void> => {};
