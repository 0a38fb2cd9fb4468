/*
 * Collects a photo of each side of a card and sends the two together. The photos live in a shared
 * store, not in this page: the selection screen writes them, while the page and its two items read
 * them. The page empties the store when it mounts and when it unmounts, so photos last for one
 * visit only. While sending, both items are locked.
 */
import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { verifyCardOwnershipCardPhotoSelectScreen } from '../ownershipScreens';
import { discardCardPhotos, setCardPhoto, useVerifyCardOwnershipStore } from './cardPhotos';
import { useSendOwnershipDocuments } from './useSendOwnershipDocuments';

export function CardPhotosScreenContent({ paymentMethodId, navigation }: ScreenProps<{ paymentMethodId: string }>) {
  useSecureScreen({ canBeCaptured: true });
  const t = useTranslate();
  const { front, back } = useVerifyCardOwnershipStore();
  const { isSending, send } = useSendOwnershipDocuments(navigation);
  // Asks as soon as one side is there, for example a front without a back. An empty page can be
  // left freely, and so can one whose photos are on their way.
  useAskBeforeLosing(() => !isSending && (front ?? back) !== undefined);
  useEffect(() => {
    // Those of another card.
    discardCardPhotos();
    // The empty dependency list matters: this must run on mounting and unmounting only. Run after
    // other renders, it would throw away a photo just chosen.
    return discardCardPhotos;
  }, []);
  // Does nothing until both sides exist. The front always comes first in `files`, whichever was
  // chosen first.
  const sendBoth = () => front && back && send({ type: 'CARD', paymentMethodId, subtype: 'CARD_PHOTOS', files: [front, back] });
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: DefaultScrollViewPadding, gap: 30 }}
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.upload'), disabled: !front || !back, loading: isSending, onPress: sendBoth },
      }}
    >
      <CoreText.ContentLight textAlign="center">{t('payments.verification.cover-sensitive-card-information-flyout')}</CoreText.ContentLight>
      <CoreView flexDirection="row" flexWrap="wrap" justifyContent="center" gap={20}>
        <CardPhotoItem side="front" isLocked={isSending} />
        <CardPhotoItem side="back" isLocked={isSending} />
      </CoreView>
    </CoreScrollView>
  );
}

/**
 * Shared by the frame and the picture, so that the picture fills the frame exactly. With "cover",
 * a photo of 1200 by 800 is scaled to 160 by about 107, and some 7 points of its height are cut
 * off.
 */
const SIZE = { width: 160, height: 100 };

/**
 * One side of the card: a frame with the photo or a plus sign, and a label beneath that opens the
 * same selection. Pressing the frame when a photo is there opens the selection again. The remove
 * button exists only with a photo and while nothing is being sent, so a file can't be deleted from
 * here during the upload.
 */
function CardPhotoItem({ side, isLocked }: { side: 'front' | 'back'; isLocked: boolean }) {
  const t = useTranslate();
  const photo = useVerifyCardOwnershipStore((state) => state[side]);
  const label = t(side === 'front' ? 'label.card-front' : 'label.card-back');
  const choose = () => verifyCardOwnershipCardPhotoSelectScreen.open({ side });
  const remove = () => {
    // The store is emptied first, so the picture is no longer shown when its file goes. `photo`
    // still holds the value from this render, which is why its uri can be used afterwards. A
    // failed deletion is ignored, and the side stays empty.
    setCardPhoto(side);
    if (photo) void PrivateFiles.delete(photo.uri).catch(() => {});
  };
  return (
    <CoreView gap={10} alignItems="center">
      <CoreView>
        <CoreView
          {...SIZE}
          borderRadius={15}
          overflow="hidden"
          backgroundColor="altBackground"
          alignItems="center"
          justifyContent="center"
          aria-label={label}
          disabled={isLocked}
          onPress={choose}
        >
          {photo ? (
            <CoreImage source={photo.uri} {...SIZE} resizeMode="cover" />
          ) : (
            <Icon name="plus-size-small-outline-yes-platform-mobile" size={24} containerSize={32} color="icon" />
          )}
        </CoreView>
        {photo && !isLocked && (
          <Icon
            name="clear-size-large-strength-strong"
            size={24}
            color="negative"
            containerSize={28}
            position="absolute"
            top={-10}
            right={-8}
            backgroundColor="mainBackground"
            aria-label={t('label.remove-photo', { photo: label })}
            hitSlop={8}
            onPress={remove}
          />
        )}
      </CoreView>
      {/* The picture is read out by the same name. */}
      <CoreView aria-hidden disabled={isLocked} onPress={choose} testID={`choose-card-${side}`}>
        <CoreText.DescriptionRegular>{label}</CoreText.DescriptionRegular>
      </CoreView>
    </CoreView>
  );
}
