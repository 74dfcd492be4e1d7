import { Loading } from '@/app/components/Loading';

/** Shown while a new device downloads the books, since an empty page would look like lost work. */
export const LoadingState = () => (
  <Loading text="正在取回你的学习记录，请保持网络连接" style={{ padding: 80, paddingHorizontal: 24 }} />
);
