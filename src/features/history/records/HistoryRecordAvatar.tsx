/*
 * Draws the picture of a history record, with an optional badge over its lower right corner. The
 * kind of avatar picks an instrument, a merchant category or a fixed image, and a plain history
 * icon stands in when none fits. Sizes are drawn up for a width of 50 and scaled from there. The
 * whole is hidden from screen readers.
 */
import { MerchantCategorySchema } from '@/core/schemas/merchantCategory';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { MerchantCategoryAvatar } from '@/core/ui/components/MerchantCategoryAvatar';
import { CoreView } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { Icon } from '@/core/ui/Icon';
import {
  ExpiredImage,
  LogobadgeTypeArrowInImage,
  LogobadgeTypeArrowOutImage,
  LogobadgeTypeDividendImage,
  LogobadgeTypeXImage,
  RejectedImage,
} from '@/core/ui/images/badgeImages';
import { Avatar_ZelvioBrandLogoImage } from '@/core/ui/images/brandImages';
import { AvatarMoneyYellowImage, InterestOnCashImage, LendingInterestImage } from '@/core/ui/images/moneyImages';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import type { HistoryAvatar, HistoryRecord } from '../historyRecords';

/**
 * Keyed by the names the service sends. Partial makes a lookup possibly undefined, so the compiler
 * insists on the fallback for a name that isn't here.
 */
const assets: Partial<Record<string, ImageAssetComponent>> = {
  money_yellow: AvatarMoneyYellowImage,
  interest_on_cash: InterestOnCashImage,
  lending_interest: LendingInterestImage,
  zelvio_brand: Avatar_ZelvioBrandLogoImage,
};

/**
 * A name without an entry draws no badge and leaves the picture as it is.
 */
const badges: Partial<Record<string, ImageAssetComponent>> = {
  arrow_in: LogobadgeTypeArrowInImage,
  arrow_out: LogobadgeTypeArrowOutImage,
  logo_dividend: LogobadgeTypeDividendImage,
  logo_x: LogobadgeTypeXImage,
  logo_rejected: RejectedImage,
  logo_expired: ExpiredImage,
};

type Props = Pick<HistoryRecord, 'avatar' | 'badge'> & { size?: number };

const SIZE = 50;
const BADGE = 26;
/**
 * 31 and 26 make 57, so the badge reaches 7 beyond a picture of 50 on the right and below. The
 * outer view must therefore not clip.
 */
const BADGE_OFFSET = 31;

/** What a record is about, and in the corner what became of it. */
export function HistoryRecordAvatar({ avatar, badge, size = SIZE }: Props) {
  // Capitalised because JSX takes a lower-case tag for a built-in element.
  const Badge = badge ? badges[badge.name] : undefined;
  // At a size of 25 the scale is 0.5: the badge is 13 wide and starts at 15.5. Its border stays 2
  // on each side at any scale, hence the 4 taken off, which leaves an image of 9.
  const scale = size / SIZE;
  return (
    <CoreView width={size} height={size} aria-hidden>
      <Picture avatar={avatar} size={size} />
      {Badge && (
        <CoreView
          position="absolute"
          left={BADGE_OFFSET * scale}
          top={BADGE_OFFSET * scale}
          width={BADGE * scale}
          height={BADGE * scale}
          borderRadius={(BADGE * scale) / 2}
          borderWidth={2}
          borderColor="mainBackground"
          backgroundColor="mainBackground"
          alignItems="center"
          justifyContent="center"
          overflow="hidden"
          testID={`badge-${badge!.name}`}
        >
          <Badge forceDimensions={{ width: BADGE * scale - 4, height: BADGE * scale - 4 }} />
        </CoreView>
      )}
    </CoreView>
  );
}

function Picture({ avatar, size }: { avatar: HistoryAvatar; size: number }) {
  if (avatar?.type === 'instrument')
    return <InstrumentAvatar ticker={avatar.ticker} size={size} testID={`instrument-avatar-${avatar.ticker}`} />;
  if (avatar?.type === 'merchant') return <MerchantCategoryAvatar category={MerchantCategorySchema.parse(avatar.name)} size={size} />;
  const borderRadius = AvatarBorderRadius(false, size);
  // An avatar that is absent and an asset with an unlisted name both leave this undefined, and so
  // end at the history icon below.
  const Asset = avatar?.type === 'asset' ? assets[avatar.name] : undefined;
  if (Asset) return <Asset forceDimensions={{ width: size, height: size }} style={{ borderRadius }} />;
  // The icon takes about half the width, in whole units: 24 in a picture of 50, and 15 in one of
  // 32.
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" backgroundColor="altBackground" borderRadius={borderRadius}>
      <Icon name="history" size={Math.round(size * 0.48)} color="altIcon" />
    </CoreView>
  );
}
