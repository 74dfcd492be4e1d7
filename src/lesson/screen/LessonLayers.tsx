import { useEffect } from 'react';
import { ToastNotification } from '@/app/components/ToastNotification';
import { useKeys } from '@/app/keys/keyLayers';
import { firstText } from '@/app/values/values';
import { useAppTheme } from '@/app/theme/themes';
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import { ExitConfirmModal } from '@/lesson/chrome/dialogs/ExitConfirmModal';
import { PauseModal } from '@/lesson/chrome/dialogs/PauseModal';
import { RestartConfirmModal } from '@/lesson/chrome/dialogs/RestartConfirmModal';
import { SideAnswerHint } from '@/lesson/chrome/tips/SideAnswerHint';
import { currentItem } from '@/lesson/engine/answering';
import { favoriteItem } from '@/lesson/engine/itemActions';
import { useLesson, useSendLesson } from '@/lesson/engine/lessonContext';
import { useLessonHost } from '@/lesson/engine/lessonHost';
import {
  closePanel,
  dismissNotice,
  hideSideAnswer,
  openPanel,
  showNotice,
  useLessonPanels,
} from '@/lesson/engine/lessonPanels';
import { NOTICE_MS } from '@/study/marks';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

/** Whatever opens over a lesson, a line each. */
export function LessonLayers() {
  const open = useLessonPanels((panels) => panels.open);
  const send = useSendLesson();
  const { leave } = useLessonHost();
  const { dark } = useAppTheme();
  const isPaused = useLesson((lesson) => lesson.isPaused);
  // No key reaches the lesson under a layer. One that wants keys of its own asks for them when it opens.
  useKeys(open !== null, () => false);

  return (
    <>
      <SideAnswer />
      <PauseModal
        visible={isPaused}
        onResume={() => send({ type: 'resumed' })}
        onExit={() => {
          send({ type: 'resumed' });
          openPanel('exit');
        }}
      />
      <ExitConfirmModal
        visible={open === 'exit'}
        isDarkMode={dark}
        onCancel={closePanel}
        onConfirm={() => {
          closePanel();
          void leave();
        }}
      />
      <RestartConfirmModal
        visible={open === 'restart'}
        onCancel={closePanel}
        onConfirm={() => {
          closePanel();
          send({ type: 'restarted' });
        }}
      />
      <FavoriteLayer isOpen={open === 'favorite'} />
      <LessonNotice />
    </>
  );
}

/** The answer at the edge, until the next question or the answer itself. */
function SideAnswer() {
  const isOn = useLessonPanels(({ showsSideAnswer }) => showsSideAnswer);
  const number = useLesson(({ question }) => question.number);
  const phase = useLesson(({ question }) => question.phase);
  const english = useLesson((lesson) => String(currentItem(lesson)?.english ?? ''));
  useEffect(() => hideSideAnswer(), [number, phase]);
  return (
    <SideAnswerHint visible={isOn && phase === 'asking'} answerText={normalizeLearnSentenceDisplayText(english)} />
  );
}

function FavoriteLayer({ isOpen }: { isOpen: boolean }) {
  const host = useLessonHost();
  const item = useLesson(currentItem);
  return (
    <FavoriteBookSelector
      visible={isOpen}
      item={item ? favoriteItem(item, host) : null}
      onClose={closePanel}
      onSuccess={(name) =>
        showNotice({ text: `已添加到「${firstText(name, '收藏本')}」`, type: 'success', duration: NOTICE_MS })
      }
    />
  );
}

function LessonNotice() {
  const notice = useLessonPanels((panels) => panels.notice);
  return (
    notice && (
      <ToastNotification
        key={notice.number}
        visible
        message={notice.text}
        type={notice.type}
        duration={notice.duration}
        onDismiss={dismissNotice}
      />
    )
  );
}
