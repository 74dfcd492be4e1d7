import type { Verdict } from '../src/app/values/contract.ts';
import { lengthProblem, writtenText } from '../src/app/values/writtenText.ts';
import { cloudUser, learnerOf, type Learner, type SignIn } from './accounts.ts';
import { findUpload } from './files.ts';
import type { Store } from './store.ts';

const approved: Verdict = { status: 'approved', reason: '' };
const rejected = (reason: string): Verdict => ({ status: 'rejected', reason });

/** What a nickname or signature must not contain, and the reason that the learner reads. */
const unwanted: [pattern: RegExp, reason: string][] = [
  [
    /\p{Nd}{7,}|(?<!\d[ .-]?)1[3-9](?:[ .-]?\d){9}|https?:|www\.|\.(com|cn|net)\b|微信|加(?:微(?!笑)|v)|qq[号群:\d]|@\w+\./iu,
    '不能包含联系方式或网址',
  ],
  // "图书管理员" is a librarian, and "为顾客服务" means "to serve customers".
  [/官方|(?<!图书)管理员|客服(?!务)/, '不能冒充工作人员'],
  // Ordinary words can hold an insult: "妈妈的宝贝", "豆豆妈的日记", "不去死记硬背", "蓝色情人".
  [
    /傻[逼bB]|操你|(?:^|[\P{L}他你她它特尼泥去操草日])妈的|去死(?!记)|赌博|(?<![红橙绿青蓝紫黑白灰粉金银])色情/u,
    '含有不文明或违规内容',
  ],
];

function judgeText(field: 'nickname' | 'signature', text: string): Verdict {
  const problem = lengthProblem(field, text);
  if (problem) return rejected(problem);
  const plain = text.normalize('NFKC'); // "１３８" and "①③⑧" read like "138"
  const found = unwanted.find(([pattern]) => pattern.test(plain));
  return found ? rejected(found[1]) : approved;
}

/** `avatarTempKey` is the name of an uploaded picture. */
type Profile = { nickname: string; signature: string; avatarTempKey?: string };

export function updateProfile(store: Store, signIn: SignIn, profile: Profile, origin: string) {
  const learner = learnerOf(store, signIn.phone)!;
  const [nickname, signature] = [writtenText(profile.nickname), writtenText(profile.signature)];
  const { avatarTempKey: avatarKey = '' } = profile;
  const picture = avatarKey.startsWith('web/user/avatar/') ? findUpload(store, signIn, avatarKey) : undefined;
  const verdicts = {
    nickname: nickname ? judgeText('nickname', nickname) : rejected('昵称不能为空'),
    signature: judgeText('signature', signature),
    avatar: picture || !avatarKey ? approved : rejected('没有收到头像图片，请重新选择'),
  };
  const accepted = (field: keyof typeof verdicts) => verdicts[field] === approved;
  const updated: Learner = {
    ...learner,
    nickname: accepted('nickname') ? nickname : learner.nickname,
    signature: accepted('signature') ? signature : learner.signature,
    avatar: picture?.secret ?? learner.avatar,
  };
  store.sql
    .run`UPDATE learners SET nickname = ${updated.nickname}, signature = ${updated.signature}, avatar = ${updated.avatar}
    WHERE phone = ${signIn.phone}`;
  // Deletes earlier pictures, since others still know their addresses.
  if (picture)
    store.sql
      .run`DELETE FROM files WHERE phone = ${signIn.phone} AND name LIKE 'web/user/avatar/%' AND id < ${picture.id}`;
  return { data: { user: cloudUser(updated, origin), ...verdicts } };
}
