import { callUserDataCloudFunction, type CloudFunctionResponse } from '@/app/requests/cloudFunctions';
import { isRecord, type JsonRecord } from '@/app/values/values';

export const soeSessionApi = {
  /** Requests an address for scoring one recording: `data.websocketUrl` in the reply. */
  async createSoeSession(parameters: JsonRecord = {}): Promise<CloudFunctionResponse> {
    const reply = await callUserDataCloudFunction('createSoeSession', parameters);
    if (isRecord(reply.data) && reply.data.websocketUrl) return reply;
    throw new Error(reply.message || reply.error || '创建口语评测会话失败');
  },
};
