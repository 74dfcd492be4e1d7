/*
 * Mounts the dialogs and panels of a lesson and decides which of them is visible. A single shared
 * name selects the open panel, so opening one replaces another, while the pause dialog follows the
 * lesson's own `isPaused` and the side answer has a flag of its own. Confirmed choices close their
 * panel first, then send an event to the machine, jump to an item or leave through the host.
 */
import { showToast } from '@/app/components/notify';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { firstNonEmpty } from '@/app/values/values';
import { useAppTheme } from '@/app/theme/themes';
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import { ContentErrorDialog } from '@/lesson/chrome/dialogs/ContentErrorDialog';
import { ContentPanelModal } from '@/lesson/chrome/dialogs/ContentPanelModal';
import { ExitConfirmModal } from '@/practice/ExitConfirmModal';
import { LearningModeModal } from '@/lesson/chrome/dialogs/LearningModeModal';
import { PauseModal } from '@/lesson/chrome/dialogs/PauseModal';
import { RestartConfirmModal } from '@/lesson/chrome/dialogs/RestartConfirmModal';
import { subscribePracticeGuideReturn } from '@/practice/guide/guideReturn';
import { PracticeCardDialog } from '@/practice/modePicker/PracticeCardDialog';
import { SettingsPanelModal } from '@/practice/settingsPanel/SettingsPanelModal';
import { SideAnswerHint } from '@/practice/tips/SideAnswerHint';
import { currentItem } from '@/lesson/engine/answering';
import { favoriteItem } from '@/lesson/machine/itemActions';
import { useLesson, useLessonMachine, useSendLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { closePanel, hideSideAnswer, openPanel, useLessonPanels } from '@/lesson/machine/lessonPanels';
import { modeNamed } from '../modes';
import { useItemNavigation } from '../machine/useItemNavigation';
import { submitContentError } from '@/dialogs/submissions';
import { useSubmission } from '@/dialogs/useSubmission';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { reportedItem } from './reportedItem';

/** All dialogs and panels that can open over a lesson. */
export function LessonLayers() {
  const open = useLessonPanels((panels) => panels.open);
  const send = useSendLesson();
  const { leave, routeKey } = useLessonHost();
  const { jump } = useItemNavigation();
  const { dark } = useAppTheme();
  const isPaused = useLesson((lesson) => lesson.isPaused);
  const mode = useLesson((lesson) => lesson.mode);
  usePickerAfterGuide(routeKey);

  return (
    <>
      <SideAnswer />
      <PauseModal
        visible={isPaused}
        onResume={() => send({ type: 'resumed' })}
        onExit={() => {
          // The pause dialog is visible as long as the lesson is paused, so without this event it
          // would stay up together with the exit dialog. Whoever cancels the exit is therefore
          // back in a running lesson.
          send({ type: 'resumed' });
          openPanel('exit');
        }}
      />
      <ExitConfirmModal
        visible={open === 'exit'}
        isDarkMode={dark}
        onCancel={closePanel}
        onConfirm={() => {
          // The open panel is kept outside this component and wouldn't be cleared by leaving the
          // page, so it is closed first.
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
      <ContentPanelModal
        visible={open === 'contents'}
        onClose={closePanel}
        onJump={(index) => {
          closePanel();
          jump(index);
        }}
      />
      <PracticeCardDialog
        visible={open === 'practiceModes'}
        sourceRouteKey={routeKey}
        onClose={closePanel}
        onSelectPracticeMode={(name) => send({ type: 'modeChosen', mode: modeNamed(name) })}
      />
      <SettingsPanelModal visible={open === 'settings'} groups={mode.settings} onClose={closePanel} />
      <LearningModeModal visible={open === 'learningMode'} onClose={closePanel} />
      <ReportLayer isOpen={open === 'report'} />
      <FavoriteLayer isOpen={open === 'favorite'} />
    </>
  );
}

/** Reopens the mode picker when the learner returns from the guide to which the picker links. */
function usePickerAfterGuide(routeKey: string): void {
  const isSeen = useIsFocused();
  // A ref, because the signal alone shouldn't render anything; it is only noted until the page is
  // in front again.
  const hasRead = useRef(false);
  useEffect(() => subscribePracticeGuideReturn(routeKey, () => void (hasRead.current = true)), [routeKey]);
  useEffect(() => {
    // This effect runs when the focus changes, so the guide has to report its return before this
    // page regains the focus.
    if (!isSeen || !hasRead.current) return;
    // Cleared before the panel opens, so that the next return from some other page doesn't open
    // the picker again.
    hasRead.current = false;
    openPanel('practiceModes');
  }, [isSeen]);
}

/** A small hint at the window's edge, which shows the answer while the learner is typing. */
function SideAnswer() {
  const isOn = useLessonPanels(({ showsSideAnswer }) => showsSideAnswer);
  const number = useLesson(({ question }) => question.number);
  const phase = useLesson(({ question }) => question.phase);
  const english = useLesson((lesson) => String(currentItem(lesson)?.english ?? ''));
  // A new question or phase switches the hint off, so the learner has to ask for it each time.
  useEffect(() => hideSideAnswer(), [number, phase]);
  // The phase is checked here too, because the effect above runs only after rendering and the hint
  // could otherwise show for a moment in the wrong phase.
  return (
    <SideAnswerHint visible={isOn && phase === 'asking'} answerText={normalizeLearnSentenceDisplayText(english)} />
  );
}

function ReportLayer({ isOpen }: { isOpen: boolean }) {
  const { getState } = useLessonMachine();
  const host = useLessonHost();
  const submission = useSubmission(submitContentError, isOpen, closePanel);
  // Read without subscribing: the item is the one current at the latest render, which happens at
  // least when the panel opens or closes.
  const item = reportedItem(getState(), host);
  // The check for an item comes after the hooks, whose order must not change. Without an item
  // nothing is shown, even if the panel is open.
  return item && <ContentErrorDialog {...submission} item={item} />;
}

function FavoriteLayer({ isOpen }: { isOpen: boolean }) {
  const host = useLessonHost();
  const current = useLesson(currentItem);
  // The item stays the same while the dialog is open, although the walkman plays on.
  const [item, setItem] = useState(current);
  // Setting state while rendering makes React render again at once, and the comparison ends that
  // after one round. If the dialog opens on item 4 and the lesson moves to 5, it keeps 4 and
  // catches up when it closes.
  if (!isOpen && item !== current) setItem(current);
  return (
    <FavoriteBookSelector
      visible={isOpen}
      item={item ? favoriteItem(item, host) : null}
      onClose={closePanel}
      onSuccess={(name) => showToast(`已添加到「${firstNonEmpty(name, '收藏本')}」`)}
    />
  );
}
