import { Loading } from '@/app/components/Loading';

/** Shown on a new device until the learner's books are downloaded: an empty page would look as if they were lost. */
export const BookOnItsWay = () => (
  <Loading text="正在取回你的学习记录，请保持网络连接" style={{ padding: 80, paddingHorizontal: 24 }} />
);
