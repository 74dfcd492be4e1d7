import { Loading } from '@/app/components/Loading';

const LOADING_TEXT = '正在取回你的学习记录，请保持网络连接';

/** Shown while a new device downloads the books, since an empty page would look like lost work. */
export const LoadingState = () => <Loading text={LOADING_TEXT} style={{ padding: 80, paddingHorizontal: 24 }} />;
