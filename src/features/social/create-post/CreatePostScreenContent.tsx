import { type RefObject, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Platform, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getLinkPreviewLoader, getPostMessageLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { BackEvent, ScreenProps } from '@/core/layout/screenProps';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { CreateMessageImagePreview } from '@/core/ui/composer/CreateMessageImagePreview';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFontPropertiesForSizeAndWeight } from '@/core/ui/fonts';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { useEventCallback, useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { useSessionStamp } from '@/core/util/session';
import { growWithFontScale } from '@/platform/fontScale';
import { useGrowingField } from '@/platform/growingField';
import { listenToKeyboard } from '@/platform/keyboard';
import { getCustomerUuid } from '@/store/customer/customer';
import { useGetCommunity } from '../communityEndpoints';
import { NewestFirst } from '../messageGroups';
import { LinkPreview } from '../messages/LinkPreview';
import { MessageMarginHorizontal, getMessageContainerWidth } from '../messages/messageLayout';
import { type PostTarget, type SubmittedImage, messagesSlice } from '../messages/messagesSlice';
import { submitMessage } from '../messages/submitMessage';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { OwnProfileAvatar } from '../profile/OwnProfileAvatar';
import { ProfileUsername } from '../profile/ProfileUsername';
import { getMessagesGroup, useMessagesGroup } from '../socialMessages';
import type { CreatePostParams } from './createPostScreen';
import { logLeftPost } from './logLeftPost';
import { type PostDraft, getPostDraft, hasContent } from './postDrafts';
import { UploadMessageImageButton } from './UploadMessageImageButton';
import { usePostDraft } from './usePostDraft';

const { group } = messagesSlice.actions;

const MIN_TEXT_LENGTH = 20;
const MAX_TEXT_LENGTH = 8000;
const MAX_TITLE_LENGTH = 250;
const IMAGE_SIZE = 50;

const getOwnPostDraft = () => getPostDraft(getCustomerUuid() ?? '');

const getFeed = (target: PostTarget) =>
  target.type === 'community'
    ? ({ streamType: 'community-posts-new', communityId: target.communityId } as const)
    : ({ streamType: 'profile-posts-feed', profileId: target.profileId } as const);

/** Puts what was written before into the group's draft. */
function beginDraft(groupId: string, draft: PostDraft | undefined): void {
  dispatch(group.initDraftMessage(groupId, 'post'));
  if (!draft) return;
  const { text, linkPreview, linkPreviewUrlInText, linkPreviewUrlBlacklist } = draft;
  if (linkPreview && linkPreviewUrlInText) {
    dispatch(group.setDraftMessageLinkPreview(groupId, { data: linkPreview, urlInText: linkPreviewUrlInText }));
  }
  dispatch(group.setDraftMessageLinkPreviewUrlBlacklist(groupId, linkPreviewUrlBlacklist));
  dispatch(group.setDraftMessageText(groupId, text));
}

/** Goes on after a change of account, which empties the store, and ends when somebody else takes the phone. */
export function CreatePostScreenContentContainer(props: ScreenProps<CreatePostParams>) {
  const { customerId, accountId } = useSessionStamp();
  const isWriterHere = useRef(customerId).current === customerId;
  const close = useEventCallback(() => props.navigation?.close());
  useEffect(() => {
    if (!isWriterHere) close();
  }, [isWriterHere, close]);
  return isWriterHere && <CreatePostScreenContent key={accountId} {...props} />;
}

function CreatePostScreenContent({ groupId, domain, canChangePostTarget, navigation }: ScreenProps<CreatePostParams>) {
  const [title, setTitle] = useState(() => getOwnPostDraft()?.title ?? '');
  const [images, setImages] = useState<SubmittedImage[]>();
  const [isProcessingImage, setIsProcessingImage] = useState(false);
  useLayoutEffect(() => {
    const release = holdGroup(messagesSlice, groupId, { state: getFeed(domain), sortBy: NewestFirst });
    const stored = getOwnPostDraft();
    setTitle(stored?.title ?? '');
    setImages(stored?.images);
    beginDraft(groupId, stored);
    return () => {
      dispatch(group.removeDraftMessage(groupId));
      release();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- one screen writes one post
  }, [groupId]);

  const message = useMessagesGroup(groupId)?.draftMessage;
  const draft = useMemo<PostDraft | undefined>(
    () =>
      message && {
        title,
        text: message.text,
        images,
        linkPreview: message.linkPreview?.data,
        linkPreviewUrlInText: message.linkPreview?.urlInText,
        linkPreviewUrlBlacklist: message.linkPreviewUrlBlacklist,
      },
    [title, message, images],
  );
  const { forget } = usePostDraft(draft);
  const isSending = useReduxState(selectIsLoading(getPostMessageLoader(domain)));

  const titleInput = useRef<TextInputInstance>(null);
  const textInput = useRef<TextInputInstance>(null);
  const titleShake = useShakeableRef();
  const textShake = useShakeableRef();
  /** Nobody is asked then. */
  const mayLeave = useRef(false);

  const submit = useOneAtATime(async () => {
    const trimmedTitle = title.trim();
    const { text = '', linkPreview } = getMessagesGroup(groupId)?.draftMessage ?? {};
    const isTooShort = text.length < MIN_TEXT_LENGTH && !images && !linkPreview;
    if (isTooShort) textShake.current?.shake();
    if (!trimmedTitle) {
      setTitle(trimmedTitle);
      titleInput.current?.focus();
      titleShake.current?.shake('entry');
      return;
    }
    if (isTooShort) {
      showAlert(translate('social.post.min-length-error', { value: String(MIN_TEXT_LENGTH) }) ?? '');
      return;
    }
    if (!(await submitMessage(groupId, { type: 'post', domain, title: trimmedTitle, images }))) return;
    forget();
    mayLeave.current = true;
    navigation?.close();
  });
  const leave = useEventCallback((event: BackEvent) => {
    if (mayLeave.current) return;
    if (isSending) {
      // It closes once the post is there. Left now, it would offer the same words again.
      event.abort();
      return;
    }
    if (!draft || !hasContent(draft)) {
      forget();
      logLeftPost('discarded', domain, draft);
      return;
    }
    event.abort();
    openActionSheet({
      options: {
        options: [translate('social.posts.save-draft'), translate('social.posts.discard-draft'), translate('social.label.cancel')],
        destructiveButtonIndex: 1,
        cancelButtonIndex: 2,
      },
      callback(index) {
        if (index === 2) return;
        if (index === 1) forget();
        logLeftPost(index === 0 ? 'saved' : 'discarded', domain, draft);
        mayLeave.current = true;
        event.continue();
      },
    });
  });
  useEffect(() => navigation?.addBackHandler(leave), [navigation, leave]);
  useEffect(
    () => navigation?.setParams({ onSubmit: submit, isSubmitDisabled: isProcessingImage }),
    [navigation, submit, isProcessingImage],
  );

  const changeTarget = () => {
    mayLeave.current = true;
    navigation?.goBack();
  };

  const inputs = [textInput, titleInput];
  useEffect(() => listenToKeyboard('keyboardDidHide', () => inputs.forEach(({ current }) => current?.isFocused() && current.blur())));
  const covered = useRef<RefObject<TextInputInstance | null>>(undefined);
  const isMounted = useIsMounted();

  const askToRemoveImage = () =>
    openActionSheet({
      options: {
        options: [translate('UIControls.delete') ?? '', translate('social.label.cancel') ?? ''],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      callback: (index) => index === 0 && setImages(undefined),
    });

  const t = useTranslate();
  const safeArea = useContainerSafeAreaInsets();
  const image = images?.[0];
  return (
    <CoreView flex={1}>
      <CoreScrollView contentContainerStyle={{ paddingHorizontal: MessageMarginHorizontal, paddingTop: 10 }}>
        <Author domain={domain} onTargetPress={canChangePostTarget && !isSending ? changeTarget : undefined} />
        <Shakeable ref={titleShake}>
          <GrowingInput
            ref={titleInput}
            fontSize={21}
            weight={600}
            lineHeight={28}
            value={title}
            onChangeText={(next) => setTitle(next.replaceAll('\n', ' '))}
            placeholder={t('social.posts.create-placeholder.title')}
            maxLength={MAX_TITLE_LENGTH}
            autoFocus={!title}
            autoComplete="off"
            returnKeyType="next"
            submitBehavior="submit"
            blurOnSubmit={Platform.OS === 'web' || undefined}
            onSubmitEditing={() => textInput.current?.focus()}
            editable={!isSending}
            testID="create-post-title-input"
          />
        </Shakeable>
        <Shakeable ref={textShake}>
          <GrowingInput
            ref={textInput}
            fontSize={17}
            weight={350}
            lineHeight={27}
            value={message?.text ?? ''}
            onChangeText={(text) => void dispatch(group.setDraftMessageText(groupId, text))}
            placeholder={t('social.posts.create-placeholder')}
            maxLength={MAX_TEXT_LENGTH}
            editable={!isSending}
            testID="create-post-text-input"
          />
        </Shakeable>
        {!image && <DraftLinkPreview groupId={groupId} />}
      </CoreScrollView>
      <HorizontalSeparator />
      <CoreRow
        justifyContent="space-between"
        paddingTop={10}
        paddingHorizontal={MessageMarginHorizontal}
        paddingBottom={getFooterBottomOffset(safeArea, { min: 10 })}
      >
        <UploadMessageImageButton
          disabled={isSending || isProcessingImage}
          onPickerWillOpen={() => {
            covered.current = inputs.find(({ current }) => current?.isFocused());
            covered.current?.current?.blur();
          }}
          onPickerDidClose={() => {
            const input = covered.current;
            covered.current = undefined;
            if (input) setTimeout(() => isMounted() && input.current?.focus(), 0);
          }}
          onIsProcessingChange={setIsProcessingImage}
          onImage={(next) => setImages([next])}
        />
        {isProcessingImage ? (
          <CoreView width={IMAGE_SIZE} height={IMAGE_SIZE}>
            <Loader indicatorSize="small" />
          </CoreView>
        ) : (
          image && (
            <CreateMessageImagePreview
              aria-label={t('UIControls.delete')}
              source={image.preview.image}
              imageWidth={image.preview.width}
              imageHeight={image.preview.height}
              containerSize={IMAGE_SIZE}
              borderRadius={10}
              onPress={isSending ? undefined : askToRemoveImage}
            />
          )
        )}
      </CoreRow>
    </CoreView>
  );
}

/** Under which name it will stand, and where. */
function Author({ domain, onTargetPress }: { domain: PostTarget; onTargetPress?: () => void }) {
  const translate = useTranslate();
  const profile = useGetOwnSocialProfile({}).data?.data;
  const communityName = useGetCommunity(domain.type === 'community' ? { path: { communityId: domain.communityId } } : null).data?.data.name;
  const place =
    domain.type === 'profile'
      ? translate('social.communities.posting-in-profile')
      : communityName && translate('social.communities.posting-in-community', { communityName });
  return (
    <CoreRow gap={10} marginBottom={15}>
      <OwnProfileAvatar size={50} disabled />
      <CoreView flex={1}>
        <ProfileUsername username={profile?.username ?? ''} decorations={profile?.decorations} textSize="large" />
        <CoreRow gap={6} hitSlop={10} marginTop={2} onPress={onTargetPress} testID="post-target">
          <CoreText.DescriptionLight lineHeight="compact" numberOfLines={onTargetPress && 1} flexShrink={1} color="text2">
            {place}
          </CoreText.DescriptionLight>
          {onTargetPress && <Icon name="direction-down" size={12} color="text2" />}
        </CoreRow>
      </CoreView>
    </CoreRow>
  );
}

function DraftLinkPreview({ groupId }: { groupId: string }) {
  const { width } = useContainerDimensions();
  const preview = useMessagesGroup(groupId)?.draftMessage?.linkPreview;
  const isLoading = useReduxState(selectIsLoading(getLinkPreviewLoader));
  return (
    <LinkPreview
      data={preview?.data}
      isLoading={isLoading && !preview}
      isRemovable
      containerWidth={getMessageContainerWidth(width)}
      marginTop={15}
      marginBottom={15}
      onPress={(url) => void openUrlInBrowser(url)}
      onRemovePress={() => dispatch(group.requestRemoveDraftMessageLinkPreview(groupId))}
      testID="create-post-link-preview"
    />
  );
}

/** A browser's field doesn't grow with its text by itself. */
const growing = Platform.OS === 'web' && ({ fieldSizing: 'content', overflow: 'hidden', outlineStyle: 'none' } as object);

type GrowingInputProps = TextInputProps & {
  ref: RefObject<TextInputInstance | null>;
  fontSize: number;
  weight: number;
  lineHeight: number;
};

/** As high as what is written in it; the page scrolls. */
function GrowingInput({ fontSize, weight, lineHeight, ...props }: GrowingInputProps) {
  const { text1, text2 } = useColors();
  const languageCode = useTranslationLanguageCode();
  useGrowingField(props.ref, props.value ?? '');
  return (
    <TextInput
      {...props}
      {...(Platform.OS === 'web' && { rows: 1 })}
      multiline
      scrollEnabled={false}
      aria-label={props.placeholder}
      placeholderTextColor={text2}
      underlineColorAndroid="transparent"
      style={[
        { color: text1, paddingVertical: 5, paddingHorizontal: 0, textAlign: 'left', textAlignVertical: 'top' },
        growWithFontScale({ ...getFontPropertiesForSizeAndWeight(fontSize, weight as 350, false, languageCode), lineHeight }),
        growing,
      ]}
    />
  );
}
