/*
 * Shows the form with which a learner asks for a book to be added. AddBookDialog works out the
 * look and sets up the dialog; AddBookForm joins the request's state, the frame with its buttons,
 * the fields and a picture preview. Field values and checks live in useBookRequestForm, while this
 * code keeps only the preview and the scroll position. Sending is the caller's part, through
 * onSubmit and submitLoading.
 */
import { type ComponentRef, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import { BookRequestFields } from './bookRequest/BookRequestFields';
import { PicturePreview } from './bookRequest/PicturePreview';
import { useBookRequestForm } from './bookRequest/useBookRequestForm';
import { FormDialog, type FormDialogProps } from './parts/FormDialog';
import { FormFrame } from './parts/FormFrame';
import { type FormDesign, type Look, useLook } from './parts/look';
import type { AddBookFormResult, SlotKey } from './submissions';

const DESIGN: FormDesign = {
  width: 800,
  height: 900,
  margins: { width: 80, height: 24 },
  titleSize: 24,
  footerHeight: 92,
  submit: { width: 160, height: 52 },
  page: { headerBottom: 8, footerTop: 12 },
};

/**
 * The unsent result is handed to useBookRequestForm along with onSubmit.
 */
type AddBookDialogProps = FormDialogProps<AddBookFormResult> & { unsent?: AddBookFormResult | null };

/** Callers pass the props from `useSubmission`, which sends the form. */
export function AddBookDialog({ title = '辞书库扩充计划', ...props }: AddBookDialogProps) {
  // Worked out once here, as both the dialog and the form inside need the same look.
  const look = useLook(DESIGN);
  return (
    <FormDialog {...props} title={title} isPage={look.isPage} busyText="正在上传...">
      <AddBookForm {...props} title={title} look={look} />
    </FormDialog>
  );
}

type AddBookFormProps = Omit<AddBookDialogProps, 'visible'> & { title: string; look: Look };

function AddBookForm({
  look,
  title,
  onClose,
  onSubmit,
  submitLoading = false,
  unsent,
  cancelText = '取消',
  submitText = '确认提交',
}: AddBookFormProps) {
  const request = useBookRequestForm(onSubmit, unsent);
  // The slot whose picture is shown large, or null for none.
  const [preview, setPreview] = useState<SlotKey | null>(null);
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  // A ref, since the layout reports it and only submit reads it; state would cause needless
  // renders.
  const detailsTop = useRef(0);

  /** Scrolls to the first invalid field, which may be out of sight. */
  function submit(): void {
    // The result has a key for each invalid field. The resource name is taken out because it is
    // reached at the top; any other key leads to the details, and an empty result scrolls nowhere.
    const { resourceName, ...others } = request.handleSubmit();
    if (resourceName) scroll.current?.scrollTo({ y: 0 });
    else if (Object.keys(others).length) scroll.current?.scrollTo({ y: detailsTop.current });
  }

  // While sending, submit is disabled and the form does not count as begun. The preview stands
  // after the frame so that it lies over it.
  return (
    <>
      <FormFrame
        look={look}
        title={title}
        cancelText={cancelText}
        submitText={submitText}
        isSubmitDisabled={submitLoading}
        onClose={onClose}
        isBegun={request.isBegun && !submitLoading}
        onSubmit={submit}
        message={request.message}
        scroll={scroll}
      >
        <BookRequestFields
          look={look}
          request={request}
          onPreview={setPreview}
          onDetailsLayout={(top) => {
            // Leaves a gap of 16 above the details: a top of 400 scrolls to 384.
            detailsTop.current = top - 16;
          }}
        />
      </FormFrame>
      {preview ? <PicturePreview look={look} slot={preview} onClose={() => setPreview(null)} /> : null}
    </>
  );
}
