import { useEffect, useRef } from 'react';
import { Platform, TextInput, type TextInputInstance, type TextInputKeyPressEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { runAfterInteractions } from '@/core/layout/interactions';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { useDebouncedLoader, useEventCallback } from '@/core/util/hooks';
import { deleteFile } from '@/platform/files';
import { hasFinePointer } from '@/platform/finePointer';
import { growWithFontScale } from '@/platform/fontScale';
import { useGrowingField } from '@/platform/growingField';
import { isComposing } from '@/platform/isComposing';
import { listenToKeyboard } from '@/platform/keyboard';
import { showAlert } from '../components/alerts';
import { FilePickerButton, type ImageProcessingLimits, type LoadedFile } from '../components/FilePickerButton';
import { openActionSheet } from '../components/openActionSheet';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { getFontPropertiesForSizeAndWeight } from '../fonts';
import { useFontScale } from '../fontScale';
import { Icon } from '../Icon';
import { focusAtFirst } from '../inputs/focusAtFirst';
import { keepFocusOf } from '../inputs/keepFocusOf';
import { Loader } from '../Loader';
import { useColors, useThemeContentType } from '../theme';
import { type EncodedImage, type ReplyTarget, getDraft, isSubmittable } from './composerReducer';
import { type SubmitMessage, sendToComposer, submitComposer, useComposer } from './composers';
import { CreateMessageImagePreview } from './CreateMessageImagePreview';
import { MessageSubmitButton } from './MessageSubmitButton';

type Props = {
  /** Of the conversation or thread. What is written under it is there again when it is next on display, also after a restart. */
  composerId: string;
  placeholder?: string;
  editable?: boolean;
  /** Also while something else of the owner's must end first. */
  isSubmitButtonDisabled?: boolean;
  /** None without it. */
  attachmentType?: 'image' | 'image-or-pdf';
  imageProcessingLimits?: Required<ImageProcessingLimits>;
  /** For owners who send the encoded picture, and no file. */
  excludeUriFromAttachment?: boolean;
  loseFocusOnSubmit?: boolean;
  /** Where people have a keyboard of their own, Enter sends: with Shift it makes a new line. */
  sendsByEnter?: boolean;
  /** At a computer it has the focus at first. On a phone no keyboard comes unasked. */
  takesKeys?: boolean;
  onSubmit: SubmitMessage;
  /** Whom a press in the empty field answers. */
  answersByDefault?: ReplyTarget;
};

const PreviewImageSize = 32;
const MaxInputNumberOfLines = 5;
const InputLineHeight = 25;
const InputPadding = 10;
const MIN_HEIGHT = InputLineHeight + 2 * InputPadding;
const FILE_OWNER = 'messages';

/** A browser's field doesn't grow with its text by itself, and its focus has a frame of another form. */
const growing = Platform.OS === 'web' && ({ fieldSizing: 'content', overflowY: 'auto', outlineStyle: 'solid', outlineWidth: 0 } as object);

/** Where people write a message, with one picture or file. Its state is in `composers`, where others reach it too. */
export function CommentInput({
  composerId,
  placeholder,
  editable = true,
  isSubmitButtonDisabled = false,
  attachmentType,
  imageProcessingLimits,
  excludeUriFromAttachment,
  loseFocusOnSubmit,
  sendsByEnter = false,
  takesKeys = false,
  onSubmit,
  answersByDefault,
}: Props) {
  const colors = useColors();
  const isDark = useThemeContentType() === 'light';
  const fontScale = useFontScale();
  const languageCode = useTranslationLanguageCode();
  const translate = useTranslate();
  const state = useComposer(composerId, (composer) => composer);
  const { text, attachment } = getDraft(state);
  const isSending = state.sending !== undefined;
  const isBusy = useDebouncedLoader(isSending);
  const isWritable = editable && !isBusy;
  const send = useEventCallback((event: Parameters<typeof sendToComposer>[1]) => sendToComposer(composerId, event));

  const input = useRef<TextInputInstance>(null);
  useGrowingField(input, text);
  const shouldHaveFocus = state.isFocused && !state.isPickerOpen && isWritable;
  useEffect(() => {
    if (shouldHaveFocus) return runAfterInteractions(() => input.current?.focus()).cancel;
    input.current?.blur();
  }, [shouldHaveFocus]);
  useEffect(() => {
    if (takesKeys && hasFinePointer()) return focusAtFirst(() => input.current);
    // oxlint-disable-next-line react/exhaustive-deps -- as it was at first
  }, []);
  useEffect(() => {
    if (!editable) send({ type: 'blur' });
  }, [editable, send]);
  useEffect(() => listenToKeyboard('keyboardDidHide', () => send({ type: 'blur' })), [send]);
  useEffect(
    () => () => {
      sendToComposer(composerId, { type: 'closePicker' });
      sendToComposer(composerId, { type: 'blur' });
    },
    [composerId],
  );

  const takeFile = async (file: LoadedFile) => {
    const keep = async (uri: string, name: string) => {
      const kept = excludeUriFromAttachment ? undefined : await PrivateFiles.keep(FILE_OWNER, name, uri);
      await deleteFile(uri).catch(() => {});
      return kept;
    };
    if (file.type === 'pdf') {
      const uri = await PrivateFiles.keep(FILE_OWNER, file.name || 'document.pdf', file.uri);
      await deleteFile(file.uri).catch(() => {});
      return send({ type: 'attach', attachment: { type: 'pdf', uri, name: file.name } });
    }
    const { original, preview } = file;
    if (!original.base64 || !preview?.base64) return;
    const encode = ({ base64 = '', width, height }: typeof original): EncodedImage => ({ image: base64, width, height });
    const uri = await keep(original.uri, 'photo.jpg');
    if (preview.uri !== original.uri) await deleteFile(preview.uri).catch(() => {});
    send({ type: 'attach', attachment: { type: 'image', original: { ...encode(original), uri }, preview: encode(preview) } });
  };

  const canSubmit = !isSubmitButtonDisabled && editable && isSubmittable(state);
  const submit = () => submitComposer(composerId, onSubmit, loseFocusOnSubmit);
  const pressKey = (event: TextInputKeyPressEvent) => {
    const pressed = event.nativeEvent as unknown as KeyboardEvent;
    if (!sendsByEnter || pressed.key !== 'Enter' || pressed.shiftKey || isComposing(pressed) || !hasFinePointer()) return;
    event.preventDefault();
    if (canSubmit) void submit();
  };

  const askToDetach = () => {
    send({ type: 'openPicker' });
    openActionSheet({
      options: {
        options: [translate('UIControls.delete') ?? '', translate('social.label.cancel') ?? ''],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      callback(index) {
        if (index === 0) send({ type: 'detach' });
        send({ type: 'closePicker' });
      },
    });
  };

  const isWaitingForPicture = state.processingFor !== undefined;
  const canAttach = attachmentType !== undefined && imageProcessingLimits !== undefined;
  return (
    <CoreView {...keepFocusOf(input)}>
      {state.replyingTo && <ReplyingTo target={state.replyingTo} onCancel={() => send({ type: 'cancelReply' })} />}
      <CoreView
        flexDirection="row"
        alignItems="flex-end"
        gap={5}
        paddingTop={InputPadding}
        paddingBottom={InputPadding}
        paddingLeft={canAttach ? 10 : 15}
        paddingRight={15}
        opacity={editable ? 1 : 0.5}
      >
        {canAttach && (
          <FilePickerButton
            pickFrom={attachmentType === 'image' ? 'image-picker' : 'options'}
            fileType={attachmentType}
            imageProcessingLimits={imageProcessingLimits}
            disabled={!isWritable || isSending || isWaitingForPicture}
            onFilePickerWillOpen={() => send({ type: 'openPicker' })}
            onFilePickerDidClose={() => send({ type: 'closePicker' })}
            onProcessImageStart={() => send({ type: 'startProcessing' })}
            onFileLoadSuccess={takeFile}
            onFileLoadFailed={() => showAlert(translate('IDUpload.unreadable'))}
            onProcessImageEnd={() => send({ type: 'endProcessing' })}
          />
        )}
        <CoreView
          flex={1}
          minWidth={0}
          flexDirection="row"
          alignItems="flex-end"
          minHeight={MIN_HEIGHT}
          borderRadius={MIN_HEIGHT / 2}
          backgroundColor={isDark ? 'widgetBackground' : 'altBackground'}
        >
          {(attachment || isWaitingForPicture) && (
            <CoreView alignSelf="flex-start" marginTop={6.5} marginLeft={6.5} width={PreviewImageSize} height={PreviewImageSize}>
              {isWaitingForPicture || !attachment ? (
                <Loader indicatorSize="small" />
              ) : attachment.type === 'pdf' ? (
                <Icon
                  aria-label={translate('UIControls.delete')}
                  name="pdf"
                  size={22}
                  containerSize={PreviewImageSize}
                  color="brand"
                  onPress={askToDetach}
                />
              ) : (
                <CreateMessageImagePreview
                  aria-label={translate('UIControls.delete')}
                  source={attachment.preview.image}
                  imageWidth={attachment.preview.width}
                  imageHeight={attachment.preview.height}
                  containerSize={PreviewImageSize}
                  borderRadius={12}
                  onPress={askToDetach}
                />
              )}
            </CoreView>
          )}
          <TextInput
            ref={input}
            testID="message-input"
            aria-label={placeholder}
            multiline
            {...(Platform.OS === 'web' && { rows: 1 })}
            value={text}
            onChangeText={(next) => send({ type: 'write', text: next })}
            placeholder={(attachment?.type === 'pdf' && attachment.name) || placeholder}
            placeholderTextColor={colors.text2}
            editable={isWritable}
            onKeyPress={pressKey}
            onFocus={() => send({ type: 'focus', instead: answersByDefault })}
            onBlur={() => send({ type: 'blur' })}
            style={[
              {
                flex: 1,
                minWidth: 0,
                paddingVertical: InputPadding,
                paddingLeft: attachment || isWaitingForPicture ? 8 : 15,
                maxHeight: MaxInputNumberOfLines * InputLineHeight * fontScale + 2 * InputPadding,
                color: colors.text1,
                textAlign: 'left',
                textAlignVertical: 'center',
              },
              growWithFontScale({ ...getFontPropertiesForSizeAndWeight(17, 350, false, languageCode), lineHeight: InputLineHeight }),
              growing,
            ]}
          />
          <MessageSubmitButton disabled={!canSubmit} loading={isBusy} onPress={submit} />
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

function ReplyingTo({ target: { username, isReplierReplyingToSelf }, onCancel }: { target: ReplyTarget; onCancel: () => void }) {
  const translate = useTranslate();
  return (
    <CoreRow gap={8} paddingTop={InputPadding} paddingHorizontal={15}>
      <Icon name="ic_close" size={18} color="text2" onPress={onCancel} aria-label={translate('UIControls.cancel')} />
      <CoreText.DescriptionLight color="text2" numberOfLines={1} flexShrink={1}>
        {isReplierReplyingToSelf
          ? translate('social.comments.replying-to-yourself')
          : translate('social.comments.replying-to', { username })}
      </CoreText.DescriptionLight>
    </CoreRow>
  );
}
