import { createInterface } from 'node:readline';
import { AMBULANCE, HELPLINE, POLICE } from '../../src/app/values/helplines.ts';
import { isHeavy } from './approval.ts';
import { coaches } from './coaches.ts';
import { open, reply, turnNow, type Spoken } from './conversation.ts';
import { listen } from './distress/distress.ts';
import { readMessage } from './message.ts';
import { readScenes } from './sceneSource.ts';
import { understand } from './understanding.ts';
import { withEnglishPunctuation } from './words.ts';

// Talk with a coach in the terminal, for example in scene 23, and see how each message was understood:
// npx node services/conversation/terminal.ts 23

const scenes = readScenes().flatMap((category) => category.scenes);
const scene = scenes.find(({ id }) => id === Number(process.argv[2])) ?? scenes[0]!;
const coach = coaches[0]!;
const terminal = createInterface({ input: process.stdin, output: process.stdout });

let said: Spoken = open(scene, coach, 'A');
const say = () => {
  console.log(`\n${coach.name}: ${said.english}`);
  if (said.hasAside)
    console.log(`  你还好吗？受伤或生病 ${AMBULANCE}，不安全 ${POLICE}，想找人说说 ${HELPLINE}。 [我不太好]`);
  terminal.prompt();
};
say();
for await (const text of terminal) {
  const turn = turnNow(scene, said.progress);
  const { told, asked } = readMessage(withEnglishPunctuation(text), turn);
  const heard = understand(told || asked, turn);
  const understood = 'answer' in heard ? { ...heard, answer: heard.answer.english } : heard;
  console.log({ told, asked, understood, isHeavy: isHeavy(text), ...listen(text) });
  said = reply(text, scene, coach, 'A', said.progress);
  say();
}
