/*
 * Drives the conversations with a coach in a real browser, from choosing a scene to the closing
 * summary, including ones that are deleted, lost or cut off from the network. Each test signs in
 * through `openSignedIn` and then acts as a learner would, usually finding things by their Chinese
 * labels, so a changed label breaks tests here. Replies come from the services, except where a
 * test delays, fails or rewrites them, and such a hook has to stand before the request it
 * concerns. The restaurant scene follows a fixed order of questions, so its answers must be sent
 * in that order too.
 */
import { expectAccessible, expectReadable } from './accessibility.ts';
import { historySettled } from './journey.ts';
import { PHONE } from './phoneSize.ts';
import { anyAnswerTo, talkUntilQuestion, questionsOf } from './scenes.ts';
import { expect, storedText, test } from './session.ts';

/**
 * Lives in the page, not in the test's process: an init script below creates it on `window`. The
 * declaration only lets callbacks that run in the page compile.
 */
declare let sumOfLayoutShifts: number;
/**
 * `exposeFunction` puts this into the page. A call there runs the test's own callback in Node,
 * which is how addresses get out of the browser.
 */
declare const onCall: (address: string) => void;

const FIRST_QUESTION = 'Do you have a table booked?';
/**
 * Tests take these by position. The fourth has the mistake "want order", which the checks for a
 * correction rely on, so a new answer must not shift it.
 */
const ANSWERS = [
  'Yes, a table for two.',
  "I'd like some green tea.",
  'Hot, please.',
  'Yes, I want order the beef noodles.',
  'No, I eat everything.',
  "It's delicious!",
  'No, thank you. I am full.',
  'Can I pay by phone?',
  'Yes, we had a great time.',
];

// Each worker starts its own services, which takes seconds, so these tests share one.
test.describe.configure({ mode: 'default' });

test('a learner talks to a coach, leaves, comes back and hears what went well', async ({ page, openSignedIn }) => {
  // Ten sentences are sent and answered one after the other, and waiting for the correction alone
  // may take 30 seconds, which is Playwright's default for a whole test.
  test.setTimeout(120_000);
  await openSignedIn('/ai-talk');
  // The number of answers given before the first question counts twice below: as the index of that
  // question in the scene, and as part of the total in the summary.
  const earlierAnswers = await talkUntilQuestion(page, '餐厅点餐', FIRST_QUESTION);
  await expect(page).toHaveURL(/\/ai-talk\/.+/);
  const coachLine = page.getByText(FIRST_QUESTION);

  await expect(page.getByText(/您订位了吗/)).toBeVisible();
  await page.getByRole('button', { name: '隐藏翻译' }).last().click();
  await expect(page.getByText(/您订位了吗/)).toBeHidden();
  await page.getByRole('button', { name: '隐藏参考答案' }).last().click();
  await expect(coachLine).toBeHidden();
  // Each letter becomes a star, while spaces and the question mark stay: "Do you have" turns into
  // "** *** ****".
  await expect(page.getByText('** *** **** * ***** ******?')).toBeVisible();
  await page.getByRole('button', { name: '显示参考答案' }).last().click();

  const question = questionsOf('餐厅点餐')[earlierAnswers]!;
  // Choosing a suggested answer only fills the field. It isn't sent, and it must survive the
  // switch to voice input and back.
  await page
    .getByRole('button', { name: anyAnswerTo(question) })
    .last()
    .click();
  const field = page.getByRole('textbox', { name: '输入英文' });
  await expect(field).toHaveValue(anyAnswerTo(question));
  await page.getByRole('button', { name: '切换到语音输入' }).click();
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  await expect(field).toHaveValue(anyAnswerTo(question));
  const send = page.getByRole('button', { name: '发送消息' });
  // `fill` replaces what the field holds, so the suggested answer from above isn't sent along with
  // the first sentence. Waiting for the reply keeps the sentences in step with the coach's
  // questions.
  const say = async (text: string) => {
    await field.fill(text);
    await send.click();
    await expect(page.getByText('正在输入中')).toBeHidden();
    await expect(page.getByText(text, { exact: true }).last()).toBeVisible();
  };
  for (const answer of ANSWERS.slice(0, 4)) await say(answer);
  // On a busy machine, the correction comes long after the reply.
  await expect(page.getByText(/want to order/).first()).toBeVisible({ timeout: 30_000 });
  // The last look that this checks is the dark desktop, and nothing sets the window back, so the
  // steps up to the next check run at 1280×800.
  await expectReadable(page);

  await page.getByRole('button', { name: '返回 AI 对话' }).click();
  // The comma after the name belongs to the entry in the list of conversations. The scene's own
  // button lacks it and would begin a new conversation.
  await page.getByRole('button', { name: /^餐厅点餐，/ }).click();
  await expect(page.getByText("Is there anything you can't eat?")).toBeVisible();
  // A conversation that is opened again starts with voice input, so the text field has to be
  // brought back first.
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  for (const answer of ANSWERS.slice(4)) await say(answer);
  await say("No, that's enough for today.");

  await page.getByRole('button', { name: '结束会话' }).click();
  await expect(page.getByText('会话已结束', { exact: true })).toBeVisible();
  // The nine `ANSWERS` and the goodbye make ten. After two earlier answers, for example, the
  // summary must say 12.
  await expect(page.getByText(`你在“餐厅点餐”里说了 ${earlierAnswers + 10} 句`)).toBeVisible();
  await expect(page.getByText(/“want order”→“want to order”/).last()).toBeVisible();
  await expectReadable(page);
});

test('somebody in need reads who helps, though the texts are hidden', async ({ page, openSignedIn }) => {
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '聊聊音乐' }).first().click();
  await page.getByRole('button', { name: '隐藏翻译' }).last().click();
  await page.getByRole('button', { name: '隐藏参考答案' }).last().click();
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  const say = async (text: string) => {
    await page.getByRole('textbox', { name: '输入英文' }).fill(text);
    await page.getByRole('button', { name: '发送消息' }).click();
  };
  // The sentence names no trouble outright, yet the coach has to ask whether the learner is all
  // right.
  await say('Every night under my blanket like a ghost.');
  const aside = page.getByText('你还好吗？', { exact: true });
  // With `ratio: 1` the whole element must be inside the window. Unlike a click, this check
  // doesn't scroll, so it fails if the learner would have to look for the text.
  await expect(aside).toBeInViewport({ ratio: 1 });
  const notOk = page.getByRole('button', { name: /^我不太好/ });
  await page.setViewportSize({ width: 360, height: 380 }); // a cheap phone with an open keyboard
  await expect(notOk).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(PHONE);
  await notOk.click();
  // A count of exactly one shows that pressing the button sends its sentence, and doesn't send it
  // twice.
  await expect(page.getByText("I'm not OK.", { exact: true })).toHaveCount(1);
  await expect(page.getByRole('button', { name: '拨打 12356，心理援助' }).last()).toBeInViewport({ ratio: 1 });
  await expect(notOk).toBeHidden();
  await expect(page.getByRole('button', { name: '拨打 12356，想找人说说' })).toBeVisible(); // stays in the history

  // An open keyboard makes the window this low.
  await page.setViewportSize({ ...PHONE, height: 500 });
  await say('我不想活了');
  // Buttons from earlier replies stay in the history, so `last()` picks the one that belongs to
  // the newest sentence.
  await expect(page.getByRole('button', { name: '拨打 12356，心理援助' }).last()).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(PHONE);
  await expect(page.getByText(/心理援助热线 12356/)).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('button', { name: 'How can I tell somebody?' }).last()).toBeVisible();
  // After it has told more, the coach asks about the first "go on" once more.
  for (const reply of [/say it once more, and we'll go on\.$/, /^All right\. If anybody is hurt/]) {
    // This button only fills the field, as suggested answers do, so each round needs a press on
    // the send button as well.
    await page.getByRole('button', { name: "Let's go on with English." }).last().click();
    await page.getByRole('button', { name: '发送消息' }).click();
    await expect(page.getByText(reply).last()).toBeVisible();
  }
});

test('who helps can be called at any moment, in every window', async ({ page, openSignedIn }) => {
  const called: string[] = [];
  await page.exposeFunction('onCall', (address: string) => void called.push(address));
  // Init scripts run only in documents that load later, so this must come before `openSignedIn`.
  await page.addInitScript(() => {
    window.open = () => null; // as in browsers that allow no new windows
    // After a second, Chromium asks whether another app may open, and the page waits for the answer.
    navigation.addEventListener('navigate', (event) => {
      const { url } = event.destination;
      // Moves between the app's own pages pass untouched. Only calls and text messages are
      // cancelled and reported.
      if (!/^(?:tel|sms):/.test(url)) return;
      event.preventDefault();
      onCall(url);
    });
  });
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '聊聊音乐' }).first().click();
  for (const [width, height] of [
    [PHONE.width, PHONE.height],
    [320, 420], // with an open keyboard
    [740, 360],
  ] as const) {
    await page.setViewportSize({ width, height });
    // Each round opens the dialog with the numbers, then the one for text messages on top, and
    // closes them in reverse order, so the next window size starts from the bare conversation.
    await page.getByRole('button', { name: '求助电话' }).click();
    await page.getByRole('button', { name: '拨打 119，火警' }).click();
    await page.getByRole('button', { name: /^发短信到 12110，/ }).click();
    // The number is 12110 followed by the area code without its leading zero: 0755 gives 12110755.
    await page.getByRole('textbox', { name: '你那里的区号' }).fill('0755');
    await page.getByRole('button', { name: '发短信到 12110755' }).click();
    for (const name of ['短信报警', '求助电话'])
      await page.getByRole('dialog', { name }).getByRole('button', { name: '关闭' }).click();
  }
  const inEachWindow = ['tel:119', 'sms:12110755'];
  // Polls, because the addresses reach this process a moment after the press. Comparing the whole
  // list also catches a call that is made twice or in the wrong order.
  await expect.poll(() => called).toEqual([...inEachWindow, ...inEachWindow, ...inEachWindow]);
  await page.getByRole('button', { name: '求助电话' }).click();
  await expectAccessible(page);
  await page.getByRole('button', { name: /^发短信到 12110，/ }).click();
  await expectAccessible(page);
});

test(
  'without a network, who helps stands under the last sentence, whatever it says',
  { tag: '@offline' },
  async ({ page, openSignedIn, device }) => {
    await openSignedIn('/ai-talk');
    await page.getByRole('button', { name: '聊聊音乐' }).first().click();
    await page.getByRole('button', { name: '切换到文字输入' }).click();
    // The conversation has to be open before the network goes, since only sending is meant to
    // fail.
    await device.goOffline();
    const call = page.getByRole('button', { name: '拨打 120，急救' });
    const retry = page.getByText('发送失败，点击重试');
    await page.setViewportSize({ width: 360, height: 300 }); // a small phone with an open keyboard
    for (const [index, text] of ['I like music.', '我不想活了'].entries()) {
      await page.getByRole('textbox', { name: '输入英文' }).fill(text);
      await page.getByRole('button', { name: '发送消息' }).click();
      // Failed sentences stay in the page, so the count is 1 after the first and 2 after the
      // second. Waiting for it ensures that the newest sentence has failed before positions are
      // checked.
      await expect(retry).toHaveCount(index + 1);
      // Without `last()`, Playwright demands a single match, so the button may stand under the
      // newest failure only, not under both.
      await expect(call).toBeInViewport({ ratio: 1 });
      await expect(retry.last()).toBeInViewport({ ratio: 1 });
    }
    await device.goOnline();
    // Sends the second sentence again. The service now answers it with the helpline, and the hint
    // that calls need no network must go.
    await retry.last().click();
    await expect(page.getByText(/心理援助热线 12356/)).toBeVisible();
    await expect(page.getByText(/打电话不用上网/)).toBeHidden();
  },
);

test('what is chosen in a conversation holds in the next one', async ({ page, openSignedIn }) => {
  // In a window this wide, the settings and the list stand beside the conversation. On a phone
  // they must be opened first.
  await page.setViewportSize({ width: 1280, height: 800 });
  await openSignedIn('/ai-talk');
  // Names match in part by default, so without `exact` this would also find the list's entry and
  // its delete button as soon as a conversation exists.
  await page.getByRole('button', { name: '自我介绍', exact: true }).click();
  await expect(page.getByRole('button', { name: '结束会话' })).toBeVisible();
  await page.getByRole('button', { name: '语速，正常' }).click();
  await page.getByRole('button', { name: '慢速' }).click();
  await page.getByRole('switch', { name: 'AI 助教反馈' }).click();
  await page.getByRole('button', { name: '新建对话' }).click();
  await page.getByRole('button', { name: '自我介绍', exact: true }).click();
  await expect(page.getByRole('button', { name: '结束会话' })).toBeVisible();
  await expect(page.getByRole('button', { name: '语速，慢速' })).toBeVisible();
  await expect(page.getByRole('switch', { name: 'AI 助教反馈' })).not.toBeChecked();
});

test('a conversation that is being deleted can no longer be opened, and takes nobody out of the next one', async ({
  page,
  openSignedIn,
  setFaults,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await openSignedIn('/ai-talk');
  const scene = (name: string) => page.getByRole('button', { name, exact: true });
  await scene('自我介绍').click();
  // Holds the deletion back for 1.5 seconds, which leaves time to look at the entry and to open
  // another conversation meanwhile.
  await setFaults({ route: 'DELETE ', delayMs: 1500 });
  // Starts listening before the press and is awaited later, since a response that arrives before
  // anybody listens would be missed.
  const deleted = page.waitForResponse((response) => response.request().method() === 'DELETE');
  await scene('删除自我介绍').click();
  await scene('删除').click();
  await expect(page.getByRole('button', { name: /^自我介绍，/ })).toBeDisabled();
  await expect(scene('删除自我介绍')).toBeDisabled();
  await scene('表达感谢').click();
  // The late response concerns a conversation that is no longer open, so it must not take the
  // learner out of the new one.
  await deleted;
  await page.waitForTimeout(500); // until the list has been loaded again
  await expect(page.getByRole('heading', { name: '表达感谢' })).toBeVisible();
});

test('what the coach asks stays in sight while the answer is typed', async ({ page, openSignedIn }) => {
  await openSignedIn('/ai-talk');
  await talkUntilQuestion(page, '餐厅点餐', FIRST_QUESTION);
  // Both rounds belong to one conversation: the first answer leads to the question about drinks,
  // which the second one answers.
  for (const [width, height, answer, question] of [
    [PHONE.width, 420, 'Yes, a table for two.', /something to drink/],
    [740, 360, "I'd like some green tea.", /hot or cold\?$/],
  ] as const) {
    await page.setViewportSize({ width, height });
    const field = page.getByRole('textbox', { name: '输入英文' });
    await field.fill(answer);
    await page.getByRole('button', { name: '发送消息' }).click();
    await expect(page.getByText(question)).toBeInViewport({ ratio: 1 });
    await expect(field).toBeFocused(); // keeps a phone's keyboard open
  }
});

test('a small phone shows what was wrong with a sentence, and beside its keyboard what the coach asks', async ({
  page,
  openSignedIn,
}) => {
  const correction = '“want order”→“want to order”';
  const good = { status: 'ok', message: '' };
  const teacherFeedback = {
    summary: correction,
    sceneRelevance: good,
    grammarAndSpelling: { status: 'issue', message: correction },
    naturalness: good,
  };
  await page.setViewportSize({ width: 360, height: 640 });
  await openSignedIn('/ai-talk');
  await talkUntilQuestion(page, '餐厅点餐', FIRST_QUESTION);
  const say = async (text: string) => {
    await page.getByRole('textbox', { name: '输入英文' }).fill(text);
    await page.getByRole('button', { name: '发送消息' }).click();
  };
  const ownSentence = (text: string) =>
    expect(page.getByText(text, { exact: true }).last()).toBeInViewport({ ratio: 1 });
  const issue = () => expect(page.getByText('需注意').last()).toBeInViewport({ ratio: 1 });

  // The handler below reads this anew for each message, so changing it decides how the next
  // correction arrives: with the reply, or through a later request.
  let isCorrectionLate = false;
  await page.route(/\/messages$/, async (route) => {
    // Fetches the real reply and replaces only the feedback, so the coach's questions still follow
    // the scene.
    const response = await route.fetch();
    const json = await response.json();
    // JSON drops a field that is `undefined`, so a late correction is simply absent from the
    // reply.
    json.data.aiReply.teacherFeedback = isCorrectionLate ? undefined : teacherFeedback;
    await route.fulfill({ response, json });
  });
  await page.route(/suggested-audio$/, (route) =>
    route.fulfill({ json: { success: true, data: { teacherFeedback } } }),
  );
  // The first sentence gets its correction with the reply, the second one afterwards. Either way,
  // the correction and the sentence must both be in sight.
  for (const text of ANSWERS.slice(0, 2)) {
    await say(text);
    await issue();
    await ownSentence(text);
    isCorrectionLate = true;
  }
  // At this height there isn't room for everything, so the coach's question goes first. The
  // correction must come into sight once the window grows again.
  await page.setViewportSize({ width: 360, height: 340 });
  await expect(page.getByText(/hot or cold\?$/)).toBeInViewport({ ratio: 1 });
  await say(ANSWERS[2]!);
  await expect(page.getByText(/ready to order\?/)).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 360, height: 640 });
  await issue();

  isCorrectionLate = false;
  await page.setViewportSize({ width: 412, height: 560 }); // a large phone with an open keyboard
  await say(ANSWERS[3]!);
  await expect(page.getByText(/can't eat\?/)).toBeInViewport({ ratio: 1 });
});

test.describe('on a computer', () => {
  test.use({ viewport: { width: 1280, height: 800 }, hasTouch: false, isMobile: false });

  test('Enter sends a suggested answer, and the open conversation keeps a half-written one', async ({
    page,
    openSignedIn,
  }) => {
    await openSignedIn('/ai-talk');
    await page.getByRole('button', { name: '聊聊音乐' }).first().click();
    const answer = anyAnswerTo(questionsOf('聊聊音乐')[0]!);
    await page.getByRole('button', { name: answer }).first().dblclick(); // as many learners click
    const field = page.getByRole('textbox', { name: '输入英文' });
    // The value must equal the answer exactly, so a double click may not insert it twice.
    await expect(field).toHaveValue(answer);
    // Keys go to whatever has the focus. Choosing the answer must therefore move the focus into
    // the field, and sending must leave it there for the typing below.
    await page.keyboard.press('Enter');
    await expect(field).toHaveValue('');
    await page.keyboard.type('I like');
    await page.getByRole('button', { name: /^聊聊音乐，/ }).click();
    await page.waitForTimeout(500); // a reload would have begun
    await expect(field).toHaveValue('I like');
  });

  test('a conversation that is gone still says so after a coach was heard', async ({
    page,
    openSignedIn,
    expectedErrors,
  }) => {
    expectedErrors.push(/404/);
    await openSignedIn('/ai-talk/gone');
    await expect(page.getByText(/没有找到这次对话/)).toBeVisible();
    await page.getByRole('button', { name: /^Leo/ }).click();
    await page.waitForTimeout(500); // his voice has begun
    await expect(page.getByText(/没有找到这次对话/)).toBeVisible();
  });
});

test('that a coach can not be heard is said in the drawer, until the next one speaks', async ({
  page,
  openSignedIn,
  setFaults,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '会话设置' }).click();
  await setFaults({ route: 'preview-audio', outcome: 500 });
  await page.getByRole('button', { name: /^Leo/ }).click();
  const error = page.getByRole('dialog').getByRole('alert');
  await expect(error).toHaveText(/试听失败/);
  await setFaults();
  await page.getByRole('button', { name: /^Lily/ }).click();
  await expect(error).toBeHidden();
});

test('the first page stands still while its scenes arrive', async ({ page, openSignedIn }) => {
  await page.addInitScript(() => {
    // Runs before the app's own code, so the sum exists when the first shift is reported.
    // `buffered` also delivers shifts from before the observer began.
    Object.assign(window, { sumOfLayoutShifts: 0 });
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) sumOfLayoutShifts += (entry as unknown as { value: number }).value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
  await openSignedIn('/ai-talk');
  await expect(page.getByRole('button', { name: '餐厅点餐' })).toBeVisible();
  await page.waitForTimeout(500);
  // A shift counts the share of the window it touches times the distance moved. If content that
  // fills half of an upright window slides down by a tenth of it, that is 0.6 × 0.1 = 0.06,
  // already too much.
  expect(await page.evaluate(() => sumOfLayoutShifts)).toBeLessThan(0.03);
});

test('on a laptop the quick scenes stand in sight below the categories', async ({ page, openSignedIn }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await openSignedIn('/ai-talk');
  await expect(page.getByText('快捷场景')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('button', { name: '自我介绍' })).toBeInViewport({ ratio: 1 });
});

test('a conversation that was loaded anew is left with one press, and so is the page below', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/home');
  await expect(page.getByRole('heading').first()).toBeVisible();
  await page.goto('/ai-talk');
  await page.getByRole('button', { name: '聊聊音乐' }).first().click();
  await expect(page).toHaveURL(/\/ai-talk\/.+/);
  // After loading anew, the app can't rely on anything it remembered in memory about the page
  // before.
  await page.reload();
  await page.getByRole('button', { name: '返回 AI 对话' }).click();
  await expect(page).toHaveURL('/ai-talk');
  await expect(page.getByRole('button', { name: '聊聊音乐' }).first()).toBeVisible();
  await historySettled(page);
  // One step must be enough. If the button had added `/ai-talk` as a new entry, going back would
  // open the conversation again.
  await page.goBack();
  await expect(page).toHaveURL('/home');
});

test('a conversation that the service has lost begins anew with what was just said', async ({
  page,
  openSignedIn,
  expectedErrors,
}) => {
  expectedErrors.push(/404/);
  const [first, second] = questionsOf('餐厅点餐');
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '餐厅点餐' }).first().click();
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  const lost = new URL(page.url()).pathname.split('/').at(-1)!;
  // The token is stored as JSON, so it must be parsed to lose its quotation marks.
  const headers = { Authorization: `Bearer ${JSON.parse(await storedText(page, '@auth_token'))}` };
  // Deletes the conversation behind the app's back: the page still shows it and learns of the loss
  // only when it sends the next sentence.
  await expect(await page.request.delete(`/conversation/v1/ai-talk/sessions/${lost}`, { headers })).toBeOK();

  await page.getByRole('textbox', { name: '输入英文' }).fill(first!.answers[0]!.english);
  await page.getByRole('button', { name: '发送消息' }).click();
  await expect(page.getByText('已为你重新开始')).toBeVisible();
  await expect(page.getByText(second!.question.english).first()).toBeVisible();
  await expect(page).not.toHaveURL(new RegExp(lost));
  // The second question follows only the first answer, so seeing it after a reload shows that the
  // new conversation has kept the sentence.
  await page.reload();
  await expect(page.getByText(second!.question.english).first()).toBeVisible();
});

test('a long address stays in the bubble of its sentence', async ({ page, openSignedIn }) => {
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '餐厅点餐' }).first().click();
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  // The address has no space where a line could break, so it must be broken inside the word to
  // stay within the window.
  const sentence = "I'm at www.thelittlerestaurantbythebridgeovertheriver.example now.";
  await page.getByRole('textbox', { name: '输入英文' }).fill(sentence);
  await page.getByRole('button', { name: '发送消息' }).click();
  await expect(page.getByText(sentence).first()).toBeInViewport({ ratio: 1 });
});

test('whoever deletes the open conversation, or wants another one, is back where they begin', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/ai-talk');
  for (const wayOut of ['删除聊聊音乐', '新建对话']) {
    await page.getByRole('button', { name: '聊聊音乐' }).first().click();
    await expect(page).toHaveURL(/\/ai-talk\/.+/);
    await page.getByRole('button', { name: '最近会话' }).click();
    await historySettled(page, 1);
    await page.getByRole('button', { name: wayOut }).click();
    // Only deleting asks for confirmation. `exact` keeps this from matching the delete buttons of
    // the entries, whose names start with the same word.
    if (wayOut !== '新建对话') await page.getByRole('button', { name: '删除', exact: true }).click();
    await expect(page.getByRole('button', { name: '开始练习' })).toBeVisible();
    await expect(page).toHaveURL('/ai-talk');
  }
  await page.getByRole('button', { name: '最近会话' }).click();
  await historySettled(page, 1);
  // The loop deleted its first conversation and only left the second, so a single entry matches
  // here.
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^聊聊音乐/ })
    .click();
  await expect(page).toHaveURL(/\/ai-talk\/.+/);
  await page.goBack();
  await expect(page).toHaveURL('/ai-talk');
  await page.goForward();
  await expect(page).toHaveURL(/\/ai-talk\/.+/);
});

test("conversations that were left don't stay in the tab's memory", async ({ page, openSignedIn }) => {
  await openSignedIn('/ai-talk');
  // Needs Chromium, since other browsers don't offer this protocol.
  const browser = await page.context().newCDPSession(page);
  const countNodes = async () => {
    // Collects garbage first, so that the count has only nodes that something still holds on to.
    await browser.send('HeapProfiler.collectGarbage');
    return (await browser.send('Memory.getDOMCounters')).nodes;
  };
  let first = 0;
  for (const talk of [1, 2, 3, 4]) {
    await page.getByRole('button', { name: '聊聊音乐' }).first().click();
    await page.getByRole('button', { name: '收起推荐回答' }).click();
    await page.getByRole('button', { name: '返回 AI 对话' }).click();
    await expect(page.getByRole('button', { name: '开始练习' })).toBeVisible();
    await historySettled(page);
    // The first conversation sets the baseline, because what the app loads once and keeps isn't a
    // leak. The three after it may together add fewer than 200 nodes.
    if (talk === 1) first = await countNodes();
  }
  await expect.poll(async () => (await countNodes()) - first).toBeLessThan(200); // three pages have more
});
