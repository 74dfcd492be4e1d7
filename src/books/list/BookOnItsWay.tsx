import { Loading } from '@/app/components/Loading';

/** In place of an empty book, as long as nobody knows whether it is: on a new device the learner's books have yet to come. */
export const BookOnItsWay = () => (
  <Loading text="正在取回你的学习记录，请保持网络连接" style={{ padding: 80, paddingHorizontal: 24 }} />
);
