export type EncodedImage = {
  /** JPEG, as base64. */
  image: string;
  width: number;
  height: number;
  /** A private file, for whoever uploads it. */
  uri?: string;
};
export type ImageAttachment = { original: EncodedImage; preview: EncodedImage };
export type PdfAttachment = { type: 'pdf'; uri: string; name?: string };
export type Attachment = ({ type: 'image' } & ImageAttachment) | PdfAttachment;

export type ReplyTarget = {
  /** The top-level comment whose thread receives the reply. */
  commentId: string;
  username: string;
  replyingToMessageId: string;
  /** The customer answers themselves. */
  isReplierReplyingToSelf: boolean;
};

export type Draft = { text: string; attachment?: Attachment };

export type ComposerState = {
  /** What is written to nobody in particular, and each answer by the message that it answers: they don't mix. */
  drafts: Readonly<Record<string, Draft>>;
  replyingTo?: ReplyTarget;
  /** Should be written in. Stays while a picker covers it, which takes the keyboard. */
  isFocused: boolean;
  isPickerOpen: boolean;
  /** The draft that waits for its picture. */
  processingFor?: string;
  sending?: { key: string; draft: Draft };
};

export type ComposerEvent =
  /** To nobody in particular, whomever they were answering: that answer stays with its message. */
  | { type: 'comment' }
  /** `instead`: whom the customer answers unless they write to somebody already. */
  | { type: 'focus'; instead?: ReplyTarget }
  /** The field lost the focus, the keyboard closed, or nothing can be written any more. */
  | { type: 'blur' }
  | { type: 'reply'; to: ReplyTarget }
  | { type: 'cancelReply' }
  | { type: 'write'; text: string }
  | { type: 'openPicker' }
  | { type: 'closePicker' }
  | { type: 'startProcessing' }
  | { type: 'endProcessing' }
  | { type: 'attach'; attachment: Attachment }
  | { type: 'detach' }
  | { type: 'submit' }
  | { type: 'sent'; losesFocus?: boolean }
  | { type: 'refused' };

export const initialComposer: ComposerState = { drafts: {}, isFocused: false, isPickerOpen: false };

const emptyDraft: Draft = { text: '' };
/** Of what answers nobody. */
const OWN = '';
const getKey = ({ replyingTo }: ComposerState): string => replyingTo?.replyingToMessageId ?? OWN;
const getMention = (to?: ReplyTarget): string => (to && !to.isReplierReplyingToSelf ? `@${to.username} ` : '');

export const getDraft = (state: ComposerState): Draft => state.drafts[getKey(state)] ?? emptyDraft;

/** A mention alone says nothing. */
function hasContent(state: ComposerState): boolean {
  const { text, attachment } = getDraft(state);
  return attachment !== undefined || (text.trim() !== '' && text.trim() !== getMention(state.replyingTo).trim());
}

export const isSubmittable = (state: ComposerState): boolean => hasContent(state) && !state.sending && state.processingFor === undefined;

function withDraft(state: ComposerState, key: string, draft?: Draft): ComposerState {
  const { [key]: _former, ...others } = state.drafts;
  return { ...state, drafts: draft && (draft.text !== '' || draft.attachment) ? { ...others, [key]: draft } : others };
}

function endReply(state: ComposerState): ComposerState {
  return { ...state, replyingTo: undefined, isFocused: false };
}

export function composerReducer(state: ComposerState, event: ComposerEvent): ComposerState {
  const key = getKey(state);
  switch (event.type) {
    case 'comment':
      return { ...state, replyingTo: undefined, isFocused: true };
    case 'focus':
      if (event.instead && !state.isFocused && !state.replyingTo && !hasContent(state))
        return composerReducer(state, { type: 'reply', to: event.instead });
      return state.isFocused ? state : { ...state, isFocused: true };
    case 'blur':
      return state.isPickerOpen || !state.isFocused ? state : { ...state, isFocused: false };
    case 'reply': {
      const next = { ...state, replyingTo: event.to, isFocused: true };
      return state.drafts[getKey(next)] ? next : withDraft(next, getKey(next), { text: getMention(event.to) });
    }
    case 'cancelReply':
      // What is on its way can't be called back.
      if (!state.replyingTo || state.sending?.key === key) return state;
      return { ...endReply(withDraft(state, key)), processingFor: state.processingFor === key ? undefined : state.processingFor };
    case 'write':
      return withDraft(state, key, { ...getDraft(state), text: event.text });
    case 'openPicker':
      return { ...state, isPickerOpen: true };
    case 'closePicker':
      return { ...state, isPickerOpen: false };
    case 'startProcessing':
      return { ...state, processingFor: key };
    case 'endProcessing':
      return { ...state, processingFor: undefined };
    case 'attach': {
      // A picture comes late, perhaps for an answer that was given up.
      if (event.attachment.type === 'image' && state.processingFor === undefined) return state;
      const target = state.processingFor ?? key;
      return { ...withDraft(state, target, { text: '', ...state.drafts[target], attachment: event.attachment }), processingFor: undefined };
    }
    case 'detach':
      return withDraft(state, key, { text: getDraft(state).text });
    case 'submit':
      return isSubmittable(state) ? { ...state, sending: { key, draft: getDraft(state) } } : state;
    case 'sent': {
      if (!state.sending) return state;
      const { sending, ...rest } = state;
      const { text = '', attachment } = state.drafts[sending.key] ?? {};
      // What was added since hasn't been sent.
      const next = withDraft(rest, sending.key, {
        text: text.startsWith(sending.draft.text) ? text.slice(sending.draft.text.length) : text,
        attachment: attachment === sending.draft.attachment ? undefined : attachment,
      });
      if (sending.key !== key) return next;
      if (sending.key !== OWN) return endReply(next);
      return event.losesFocus ? { ...next, isFocused: false } : next;
    }
    case 'refused':
      return { ...state, sending: undefined };
  }
}
