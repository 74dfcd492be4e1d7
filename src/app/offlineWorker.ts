// The operations of an offline cache worker. The app keeps what it needs by itself, so there is none.

export const registerServiceWorker = async (): Promise<null> => null;
export const checkServiceWorkerUpdate = async (): Promise<null> => null;
export const activateWaitingServiceWorker = async (): Promise<false> => false;
export const installControllerChangeReload = (): void => {};
