import type { KnipConfig } from 'knip';

/** Files that no other file imports: a person, a browser or another program starts them. */
const started = [
  'src/app/appLinks.ts!', // by app.config.ts
  'public/offline.js!',
  'scripts/*.{ts,cjs}!',
  'scripts/bench/{main,engineTasks}.ts!',
  'scripts/bench/{metro.config.cjs,pages/*}!',
  'scripts/storm/{app,worker}.ts!',
  'services/{computerRoom,load,schoolDay,siege,tenYears}.ts!',
  'services/content/{check,draw*,make*}.ts!',
  'services/conversation/distress/makeWeights.ts!',
  'services/conversation/learning/makeWeights.ts!',
  'services/conversation/terminal.ts!',
  'services/scoring/packModel.ts!',
  'services/**/{worker,recognition,reviewing}.ts!',
];

/** Unused so far, but ready for future pages. Single functions are marked `@public` in their files. */
const offered = [
  'src/app/requests/httpClient.ts!', // for REST services with a bearer token
  'src/app/screen/helpers.ts!',
  'src/data/books/useFavorite.ts!', // a button that marks anything as a favourite
  'src/data/views/FavoriteBtn.tsx!',
  'src/data/views/learnerBooks/{Mistake,Review}Book.tsx!', // pages that show mistakes and reviews as books
  'src/home/library/CoursePacksHeader.tsx!', // a library outside the app's layout
  'src/home/shared/dailyBook.ts!', // one book for today
  'src/lesson/chrome/completed/LessonCompletedView.tsx!', // a result within the lesson
  'src/lesson/chrome/sentenceProgress/SentenceProgressBar.tsx!',
  'src/practice/settingsPanel/SoundSettingsPanel.tsx!',
];

/** `knip` finds code that nobody uses, `knip --production` code that only tests use. */
export default ({ production }: { production?: boolean }): KnipConfig => ({
  entry: [...started, ...offered],
  project: [
    '**/*.{ts,tsx,js,cjs}!',
    '!e2e/**!',
    '!src/testing/**!',
    '!scripts/phone/**!',
    '!**/*.test.*!',
    '!{scripts/storm,services/photos,src}/**/test*.ts!',
  ],
  ignoreBinaries: ['unshare'], // comes with Linux
  ignoreExportsUsedInFile: production,
});
