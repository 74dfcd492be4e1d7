import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import type { CloudFunctions, Payload } from '@/app/values/contract';

export const soeSessionApi = {
  /** Requests an address for scoring one recording: `data.websocketUrl` in the reply. */
  async createSoeSession(parameters: Payload<CloudFunctions['userData']['createSoeSession']>) {
    const reply = await callUserDataCloudFunction('createSoeSession', parameters);
    if (reply.data?.websocketUrl) return reply;
    throw new Error(reply.message || reply.error || '创建口语评测会话失败');
  },
};
