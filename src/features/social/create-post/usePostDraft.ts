import { useEffect, useLayoutEffect, useRef } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { getCustomerUuid } from '@/store/customer/customer';
import { type PostDraft, keepPostDraft } from './postDrafts';

const SAVE_DELAY = 500;

/** Keeps what is being written, until it is sent or thrown away: it survives the end of the screen, of the session and of the app. */
export function usePostDraft(draft: PostDraft | undefined): { forget: () => void } {
  const author = useRef(getCustomerUuid() ?? '').current;
  const latest = useRef<PostDraft>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isOver = useRef(false);

  const save = useEventCallback(() => {
    clearTimeout(timer.current);
    timer.current = undefined;
    if (!isOver.current && latest.current) void keepPostDraft(author, latest.current).catch(() => {});
  });
  useEffect(() => {
    // A change of account empties the store before it closes the screen.
    if (!draft) return;
    latest.current = draft;
    timer.current ??= setTimeout(save, SAVE_DELAY);
  }, [draft, save]);
  // Before whatever comes in its place reads it.
  useLayoutEffect(() => save, [save]);

  return {
    forget: useEventCallback(() => {
      isOver.current = true;
      clearTimeout(timer.current);
      void keepPostDraft(author).catch(() => {});
    }),
  };
}
