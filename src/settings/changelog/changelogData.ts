/**
 * Holds the release history as a constant, with the types that give it its shape. The changelog
 * screen shows updates in array order and takes the first entry as the latest, so a new release
 * goes on top; a test fails if versions repeat or if versions or dates are out of order. A release
 * groups its items into sections by ChangeType, and the same three names are the keys under which
 * the screen finds labels, icons and colours. The number of changes on a card is counted from the
 * items and isn't stored, so it can't drift from the text.
 */
export type ChangeType = 'feature' | 'improvement' | 'fix';
/**
 * One release as its card shows it. The arrays are readonly because the screen and the test share
 * the same objects: sorting updates in place would reorder it for everyone, and the compiler
 * rejects that. Code that needs another order has to copy first, as the test does. The protection
 * exists at compile time and freezes nothing at run time.
 */
export type Release = {
  /**
   * Written without a leading v, which the screen adds, so '2.3.0' is shown as v2.3.0. It also
   * identifies the release: the list uses it as the React key and remembers open cards by it, so
   * it has to be unique. The test compares the parts as numbers, which puts '1.10.0' above
   * '1.9.0', although a plain text comparison would put it below.
   */
  version: string;
  /**
   * Year, month and day, with zeros in front of single digits. The card prints the text as it
   * stands, with no parsing and no time zone involved. The test wants the dates to run from newest
   * to oldest: '2026-12-26' comes before '2026-11-20' because 12 is more than 11. Two releases may
   * share a date, since repeats are dropped for versions alone.
   */
  date: string;
  /**
   * The card's heading. It also follows the version in the name that screen readers get for the
   * header button, so it has to make sense when heard without the description.
   */
  title: string;
  /**
   * Cut to two lines while the card is closed and shown in full once it is open. The beginning
   * therefore has to carry the message, as the rest may be hidden.
   */
  description: string;
  /**
   * May be left out, and so may the items of a section: the card then counts 0 changes for them.
   * Sections appear in the order written here, so 2.3.0 shows its fixes before its improvements.
   * The type is the React key of a section, so each type may occur once per release, and item
   * titles must differ within a section for the same reason. Release 2.2.0 has 4 features and 5
   * improvements, and its card says 9.
   */
  sections?: readonly { type: ChangeType; items?: readonly { title: string; detail: string }[] }[];
};

/** All releases, the newest first. */
export const changelogData: { updates: readonly Release[] } = {
  updates: [
    {
      version: '2.3.0',
      date: '2026-12-26',
      title: '学习记录更可靠，离线也安心',
      description:
        '没有网络时也能完整地学完一课，进度会在恢复联网后自动合并。换设备、重装或中途刷新，都不会丢掉学过的内容。',
      sections: [
        {
          type: 'fix',
          items: [
            {
              title: '两台设备的进度不再互相覆盖',
              detail: '手机和平板同时学习同一本书时，两边学完的内容都会保留下来。',
            },
            { title: '中途刷新回到原来的题目', detail: '学习时刷新页面或应用被系统关闭，再打开会接着上次的句子继续。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '打开更快', detail: '首页优先显示最近学习的课程，其余内容随后补齐，低配手机上也更顺畅。' },
            {
              title: '弱网提示更清楚',
              detail: '下载失败时会说明原因，并提供“重新加载”，已经下载好的部分无需重新下载。',
            },
            { title: '深色模式更舒适', detail: '重新调整了文字与背景的对比，夜间学习更护眼。' },
            { title: '平板布局更宽松', detail: '横屏时句子与答案并排显示，减少来回滚动。' },
          ],
        },
      ],
    },
    {
      version: '2.2.0',
      date: '2026-11-20',
      title: '开口说，马上知道哪里能更好',
      description: '跟读评分上线：每个单词都有自己的得分，读错的地方一眼就能看到，还能和标准发音对比着听。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '跟读评分', detail: '录下自己的声音，从准确、流利和完整三个方面看到得分。' },
            { title: '逐词得分', detail: '每个单词的得分标在句子里，点一下单词就能看到它的音标和释义。' },
            { title: '声音波形', detail: '录音时会显示声音的起伏，有六种样式可以选择。' },
            { title: '随身听', detail: '按自己设定的次数和间隔连续播放整课内容，锁屏也能听。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '录音自动结束', detail: '读完后稍作停顿，录音会自动结束并开始评分。' },
            { title: '发音更自然', detail: '更新了英式与美式发音，听起来更接近真人。' },
            { title: '音标随发音切换', detail: '切换英音和美音时，音标会一起变化。' },
            { title: '耳机按键可用', detail: '使用耳机上的按键就能播放、暂停和切换句子。' },
            { title: '播放更省流量', detail: '听过的声音会保存在设备上，下次播放无需再次下载。' },
          ],
        },
      ],
    },
    {
      version: '2.1.0',
      date: '2026-10-16',
      title: '每个单词，都有一张自己的卡片',
      description: '学习时点一下单词，就能看到释义、音标、例句和插图，也可以直接加入收藏。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '单词卡片', detail: '在任何句子里点一下单词即可打开，查完继续学习，不打断节奏。' },
            { title: '快速查词', detail: '输入几个字母就能找到单词，没有网络时也会列出候选。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '释义更贴近课文', detail: '优先显示单词在当前课文中的意思，再列出其他常用释义。' },
            { title: '收藏更方便', detail: '在单词卡片和学习页都可以一键收藏或取消收藏。' },
          ],
        },
      ],
    },
    {
      version: '2.0.0',
      date: '2026-09-01',
      title: '全新的学习页',
      description: '抄写、默写、排序与朗读合并到同一个学习页，随时可以切换练习方式，新学期从这里开始。',
      sections: [
        {
          type: 'feature',
          items: [{ title: '自由选择练习方式', detail: '开始一课前先选择怎么练，学习途中也能随时更换。' }],
        },
        {
          type: 'improvement',
          items: [
            { title: '随时查看答案', detail: '忘记拼写时可以先看一眼答案，再接着默写。' },
            { title: '进度一目了然', detail: '页面上方会显示本课还剩多少内容，以及当前句子的完成情况。' },
          ],
        },
        {
          type: 'fix',
          items: [
            { title: '标点不再影响判断', detail: '中文标点和英文标点现在会被同样对待。' },
            { title: '输入法切换更稳定', detail: '修复了部分输入法下字母重复出现的问题。' },
          ],
        },
      ],
    },
    {
      version: '1.9.0',
      date: '2026-07-18',
      title: '错过的，会再回来',
      description: '答错的单词和句子会自动进入错题本，学过的内容也会按时回到复习本，直到真正记住。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '按时复习', detail: '学过的内容会在第 1、2、4、7 天回到复习本，赶在忘记之前再练一遍。' },
            { title: '错题本', detail: '可以按日期和错误次数查看错题，也可以单独选择一部分重新练习。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '复习数量可见', detail: '“我的藏书”会显示今天需要复习的数量，点一下即可开始。' },
            { title: '批量整理', detail: '已经掌握的错题可以一次选中多条移除。' },
          ],
        },
      ],
    },
    {
      version: '1.8.0',
      date: '2026-06-06',
      title: '把喜欢的内容留下来',
      description: '收藏本与掌握列表上线，想反复看的句子和已经记住的单词各有去处。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '收藏本', detail: '收藏的单词和句子可以分放在不同的收藏本里，随时开始练习。' },
            { title: '掌握列表', detail: '标记为已掌握的内容不再重复出现，需要时也能恢复。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '列表滚动更流畅', detail: '内容很多时也能快速滚动，不再出现空白。' },
            { title: '搜索单词', detail: '在掌握列表中输入开头几个字母，就能找到单词。' },
            { title: '播放列表内容', detail: '列表里的每一条都可以直接播放发音。' },
          ],
        },
      ],
    },
    {
      version: '1.7.0',
      date: '2026-05-09',
      title: '看得见的坚持',
      description: '每天学了多久、连续学了几天，都能在首页看到。设定一个小目标，从今天开始完成它。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '每日目标', detail: '按照自己的节奏设定每天的学习时长，离目标还有多远一看便知。' },
            { title: '学习日历', detail: '每个月的学习情况用颜色深浅来表示，坚持的日子一眼可见。' },
          ],
        },
        {
          type: 'improvement',
          items: [{ title: '学习时长更准确', detail: '离开页面或长时间没有操作时，会自动暂停计时。' }],
        },
      ],
    },
    {
      version: '1.6.0',
      date: '2026-04-11',
      title: '教材与词书，一处找到',
      description: '书库按学段和年级重新整理，找到自己的课本只需要几步。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '课程筛选', detail: '可以按学段和年级筛选，也可以直接搜索书名。' },
            { title: '添加教材申请', detail: '没有找到自己的课本时，可以告诉我们，我们会尽快补充。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '课程封面更清晰', detail: '重新制作了课程封面，在大屏幕上也不会模糊。' },
            { title: '记住上次的位置', detail: '返回书库时，会停留在刚才浏览的位置。' },
          ],
        },
      ],
    },
    {
      version: '1.5.0',
      date: '2026-03-14',
      title: '细节打磨，用起来更顺手',
      description: '这一版没有新的入口，我们把时间花在了每天都会用到的地方。',
      sections: [
        {
          type: 'improvement',
          items: [
            { title: '按钮反应更快', detail: '减少了点击后的等待，连续点击也不会重复提交。' },
            { title: '字体可以选择', detail: '学习页的英文单词提供多种字体，选一种看着最舒服的。' },
            { title: '小屏幕也完整显示', detail: '在较小的手机上，长句子会自动调整大小和换行。' },
            { title: '安装包更小', detail: '整理了应用内的图片与声音，下载更快，占用空间更少。' },
          ],
        },
      ],
    },
    {
      version: '1.4.0',
      date: '2026-02-07',
      title: '账号与设备，更加安全',
      description: '现在可以查看账号在哪些设备上登录，并让不再使用的设备退出。',
      sections: [
        {
          type: 'feature',
          items: [
            { title: '设备管理', detail: '查看所有已登录的设备，并可以通过验证码让其中一台退出。' },
            { title: '密码登录', detail: '设置密码后，没有收到短信时也能登录。' },
          ],
        },
        {
          type: 'improvement',
          items: [
            { title: '验证码自动填写', detail: '收到短信后可以直接填入验证码，不用来回切换。' },
            { title: '登录状态更持久', detail: '经常使用的设备无需反复登录。' },
          ],
        },
        {
          type: 'fix',
          items: [{ title: '头像显示恢复正常', detail: '修复了更换头像后仍然显示旧头像的问题。' }],
        },
      ],
    },
    {
      version: '1.3.0',
      date: '2026-01-10',
      title: '声音更清楚，学习更专注',
      description: '重新整理了课文与单词的声音，并减少了学习时的干扰。',
      sections: [
        {
          type: 'improvement',
          items: [
            { title: '发音音量一致', detail: '不同课程的声音大小更接近，不用再频繁调节音量。' },
            { title: '语速可以调节', detail: '听不清时可以放慢，熟悉后再恢复到正常速度。' },
            { title: '学习页更简洁', detail: '不常用的按钮收进了设置，屏幕上只留下需要的内容。' },
            { title: '自动播放下一句', detail: '答对后会自动进入下一句并播放发音，可以在设置中关闭。' },
          ],
        },
        {
          type: 'fix',
          items: [{ title: '声音不再重叠', detail: '修复了快速切换句子时，两段声音同时播放的问题。' }],
        },
      ],
    },
  ],
};
