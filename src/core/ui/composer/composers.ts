import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { getSessionStamp, useSessionStamp } from '@/core/util/session';
import { createCustomerStore } from '@/core/util/stores';
import {
  type ComposerEvent,
  type ComposerState,
  type Draft,
  type ImageAttachment,
  type PdfAttachment,
  composerReducer,
  getDraft,
  initialComposer,
  isSubmittable,
} from './composerReducer';

type Texts = Readonly<Record<string, string>>;

const storage = new LocalStorageClient({
  /** By customer, composer, and the message that is answered. */
  messageDraftsByCustomerId: createLocalStorageMap('own-file', z.record(z.string(), z.record(z.string(), z.string()))),
});

/** By the id that their owner gives: of a conversation, of a thread of comments. */
const useComposers = createCustomerStore<Readonly<Record<string, ComposerState>>>(() => ({}));

const restored = new WeakMap<Texts, ComposerState>();

/** What was written before the app was closed is there again; pictures aren't. */
function restore(id: string): ComposerState {
  const texts: Texts | undefined = storage.get('messageDraftsByCustomerId')[String(getSessionStamp().customerId)]?.[id];
  if (!texts) return initialComposer;
  const known = restored.get(texts);
  if (known) return known;
  const drafts = Object.fromEntries(Object.entries(texts).map(([key, text]): [string, Draft] => [key, { text }]));
  const state = { ...initialComposer, drafts };
  restored.set(texts, state);
  return state;
}

export const getComposer = (id: string): ComposerState => useComposers.getState()[id] ?? restore(id);

export function useComposer<Value>(id: string, select: (state: ComposerState) => Value): Value {
  // What is restored is the customer's.
  useSessionStamp();
  return useComposers((composers) => select(composers[id] ?? restore(id)));
}

/** Also for others than its field: `sendToComposer(threadId, { type: 'reply', to })`. */
export function sendToComposer(id: string, event: ComposerEvent): void {
  const before = getComposer(id);
  const after = composerReducer(before, event);
  if (after === before) return;
  useComposers.setState({ [id]: after });
  if (after.drafts === before.drafts) return;
  keepTexts(id, after.drafts);
  const files = getFiles(after);
  for (const uri of getFiles(before)) if (!files.has(uri)) void PrivateFiles.delete(uri).catch(() => {});
}

function keepTexts(id: string, drafts: ComposerState['drafts']): void {
  const texts = Object.fromEntries(Object.entries(drafts).flatMap(([key, { text }]) => (text ? [[key, text]] : [])));
  const customerId = String(getSessionStamp().customerId);
  void storage.update('messageDraftsByCustomerId', ({ value }) => {
    const own = (value[customerId] ??= {});
    if (Object.keys(texts).length > 0) own[id] = texts;
    else delete own[id];
  });
}

const getFiles = ({ drafts, sending }: ComposerState): Set<string> =>
  new Set(
    [...Object.values(drafts), ...(sending ? [sending.draft] : [])].flatMap(({ attachment }) => {
      const uri = attachment?.type === 'image' ? attachment.original.uri : attachment?.uri;
      return uri ? [uri] : [];
    }),
  );

/** Answers whether it was sent. Everything stays in its place until then, and after a failure. */
export type SubmitMessage = (text: string, images: ImageAttachment[], pdf?: PdfAttachment) => Promise<boolean>;

/** Does nothing while an earlier one is on its way. */
export async function submitComposer(id: string, onSubmit: SubmitMessage, losesFocus?: boolean): Promise<void> {
  const composer = getComposer(id);
  if (!isSubmittable(composer)) return;
  sendToComposer(id, { type: 'submit' });
  const { text, attachment } = getDraft(composer);
  const images = attachment?.type === 'image' ? [{ original: attachment.original, preview: attachment.preview }] : [];
  let isSent = false;
  try {
    isSent = await onSubmit(text.trim(), images, attachment?.type === 'pdf' ? attachment : undefined);
  } finally {
    sendToComposer(id, isSent ? { type: 'sent', losesFocus } : { type: 'refused' });
  }
}

/** When the customer logs out. */
export const forgetDrafts = (): Promise<void> => storage.resetToDefault('messageDraftsByCustomerId');
