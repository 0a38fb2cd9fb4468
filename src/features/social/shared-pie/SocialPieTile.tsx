/*
 * Draws a community pie as a pressable card: its name and creator on top, then slice avatars and
 * counts beside a ring with the number of copies inside. The width given by the caller runs
 * through the whole layout. The tile takes off its padding and border, the body takes off the ring
 * and some space, and what is left decides how many avatars fit. The parts take plain props, so
 * each can also be used without the card.
 */
import { useMemo } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { SocialPie, SocialPieSlice } from '@/core/schemas/socialPies';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { ColoredInstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize, PieSizeConfig } from '@/features/pies/pieSizes';
import { useOwnSocialUsername } from '../ownSocialProfile';
import { ProfileOpener } from '../ProfileOpener';
import { convertSocialPieSliceToPieSliceWithPercentsOnly } from '../socialPies';

/**
 * The body uses this both to draw the ring and to work out the width beside it. Were the two to
 * differ, the avatars would no longer fit next to the ring.
 */
export const SocialPieTileBodyPieSize = PieSize.Medium;
export const SocialPieTileAvatarSize = 40;
/**
 * Applies to each side of the card, so SocialPieTile subtracts it twice.
 */
const PADDING = 15;
/**
 * This and the gap below serve both the drawing of the row and the count of what fits, so a change
 * here reaches both.
 */
const AVATAR = 32;
const AVATAR_GAP = 7;

type MetaProps = {
  pieName: string;
  /**
   * Without a creator the whole line under the name is left out, even for an own pie.
   */
  pieCreator?: PublicProfile;
  isOwnPie: boolean;
  /** In place of the profile. */
  onUsernamePress?: () => void;
  profileOpenerLoggingProps: Record<string, unknown>;
  disableOpenProfile?: boolean;
};

export function SocialPieMeta({
  pieName,
  pieCreator,
  isOwnPie,
  onUsernamePress,
  profileOpenerLoggingProps,
  disableOpenProfile,
}: MetaProps) {
  const translate = useTranslate();
  // An own pie gets a fixed text in the brand colour instead of the username, but the line still
  // points to the profile of its creator.
  return (
    <CoreView gap={2} alignItems="flex-start" testID="pie-tile">
      <PressableCardTitle maxWidth="100%">
        <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={1}>
          {pieName}
        </CoreText.ContentTitle>
      </PressableCardTitle>
      {pieCreator && (
        <ProfileOpener
          profileIdForNavigation={pieCreator.id}
          loggingProps={profileOpenerLoggingProps}
          onPress={onUsernamePress}
          disabled={disableOpenProfile}
        >
          <CoreText.DescriptionLight color={isOwnPie ? 'brand' : 'text2'} lineHeight="compact" numberOfLines={1}>
            {isOwnPie ? translate('social.pie.own') : translate('social.pie.by-user', { username: pieCreator.username })}
          </CoreText.DescriptionLight>
        </ProfileOpener>
      )}
    </CoreView>
  );
}

/**
 * The width is the full room for the row, including the gaps and the number at the end.
 */
type CompactProps = Pick<CoreViewProps, 'marginRight' | 'marginBottom'> & { slices: readonly SocialPieSlice[]; width: number };

/** How many of so many avatars a row shows; the rest is a number at its end. */
export function countVisibleSlices(count: number, width: number): number {
  // A row of n avatars has only n - 1 gaps, so one gap is added to the width before dividing. Five
  // avatars need 5 * 32 + 4 * 7 = 188: at 188 the result is 195 / 39 = 5, at 187 it is rounded
  // down to 4.
  const room = Math.floor((width + AVATAR_GAP) / (AVATAR + AVATAR_GAP));
  // If not all fit, the last place goes to the number. With room for 5, five slices are all shown,
  // while eight give 4 avatars and "+4". The lower bound matters for very narrow or negative
  // widths, because a negative count would make slice() cut from the end instead.
  return count <= room ? count : Math.max(0, room - 1);
}

export function HorizontalPieSlicesCompact({ slices, width, ...margins }: CompactProps) {
  const visible = countVisibleSlices(slices.length, width);
  // The circle with the number is as large as an avatar, which the count relies on. It is drawn
  // even if no avatar fits, and then stands for all the slices.
  return (
    <CoreView {...margins} width={width} flexDirection="row" gap={AVATAR_GAP}>
      {slices.slice(0, visible).map(({ ticker }, index) => (
        <Slice key={ticker} ticker={ticker} index={index} />
      ))}
      {visible < slices.length && (
        <CoreView
          width={AVATAR}
          height={AVATAR}
          borderRadius={AVATAR / 2}
          alignItems="center"
          justifyContent="center"
          backgroundColor="altBackground"
        >
          <CoreText.Caption plain color="text2">{`+${slices.length - visible}`}</CoreText.Caption>
        </CoreView>
      )}
    </CoreView>
  );
}

/**
 * A separate component, so that the colour hook runs once per avatar and not in a loop of varying
 * length. Cutting the list from its start leaves each index equal to the place in the full pie.
 */
const Slice = ({ ticker, index }: { ticker: string; index: number }) => (
  <ColoredInstrumentAvatar ticker={ticker} size={AVATAR} dotColor={usePieChartColor(index)} />
);

export function SocialPieTileStats({ views, comments }: { views: number; comments: number }) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  // The icons say nothing to a screen reader, so the label joins the translated name with the
  // number.
  return (
    <CoreRow gap={15}>
      {[
        { icon: 'views', label: 'social.pie.stats.views', value: views },
        { icon: 'messages', label: 'social.pie.stats.comments', value: comments },
      ].map(({ icon, label, value }) => (
        <CoreRow key={icon} gap={6}>
          <Icon name={icon} size={18} color="text2" />
          <CoreText.DescriptionLight
            plain
            monospacedDigits
            lineHeight="compact"
            color="text2"
            aria-label={`${translate(label)}: ${format(value)}`}
          >
            {format(value)}
          </CoreText.DescriptionLight>
        </CoreRow>
      ))}
    </CoreRow>
  );
}

/**
 * Here the width is the room inside the card, with padding and border already taken off.
 */
type BodyProps = Pick<SocialPie, 'slices' | 'views' | 'comments' | 'copies'> & { width: number; marginBottom?: number };

/** What a pie is made of, and how many have copied it. */
export function SocialPieTileBody({ slices, width, views, comments, copies, marginBottom }: BodyProps) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact', 'auto', 0, 1);
  // Converted again only when another array of slices is passed, so the ring gets the same input
  // on other renders.
  const ring = useMemo(() => slices.map(convertSocialPieSliceToPieSliceWithPercentsOnly), [slices]);
  // The avatars get what the ring and 30 more leave over. If the ring were 120 wide, a body of 320
  // would leave 170, which has room for 4 places, so six slices would show 3 avatars and "+3".
  return (
    <CoreView flexDirection="row" justifyContent="space-between" marginBottom={marginBottom}>
      <CoreView justifyContent="flex-end" gap={16}>
        <HorizontalPieSlicesCompact slices={slices} width={width - 30 - PieSizeConfig[SocialPieTileBodyPieSize].size} />
        <SocialPieTileStats views={views} comments={comments} />
      </CoreView>
      <PieCompositionOverview slices={ring} size={SocialPieTileBodyPieSize} renderAllSlicesAsBalanced>
        <Icon name="social" size={20} color="altIcon" />
        <CoreText.Master
          plain
          fontSize={20}
          lineHeight={24}
          weight={500}
          monospacedDigits
          aria-label={translate('social.pie.copied-by', { count: copies })}
        >
          {format(copies)}
        </CoreText.Master>
      </PieCompositionOverview>
    </CoreView>
  );
}

type Props = Pick<CoreViewProps, 'marginBottom' | 'marginHorizontal'> & {
  pie: SocialPie;
  /** Of the whole tile. */
  width: number;
  /**
   * Gets the whole pie back, so one handler can serve every tile of a list.
   */
  onPress: (pie: SocialPie) => void;
  sourceUI: string;
  /** It can only be pressed as a whole. */
  isRestricted?: boolean;
  children?: React.ReactNode;
};

/** One of the community's pies, in a list. */
export function SocialPieTile({ pie, width, onPress, sourceUI, isRestricted, children, ...margins }: Props) {
  const { slices, views, comments, copies, creator } = pie;
  // May be missing, and no pie counts as the customer's own then. The check for it below is needed
  // because a missing username would otherwise equal that of a pie without a creator.
  const ownUsername = useOwnSocialUsername();
  // The body's width leaves out the padding and the border of 1 on both sides: a tile of 360 gives
  // 360 - 30 - 2 = 328. A restricted tile only loses the press on its creator; the card itself
  // still calls onPress.
  return (
    <PressableCard
      {...margins}
      borderWidth={1}
      borderColor="stroke"
      borderRadius={20}
      padding={PADDING}
      onPress={() => onPress(pie)}
      testID={`social-pie-${pie.id}`}
    >
      <SocialPieMeta
        pieName={pie.name}
        pieCreator={creator}
        isOwnPie={!!ownUsername && creator?.username === ownUsername}
        profileOpenerLoggingProps={{ sourceUI }}
        disableOpenProfile={isRestricted}
      />
      <SocialPieTileBody {...{ slices, views, comments, copies }} width={width - 2 * PADDING - 2} />
      {children}
    </PressableCard>
  );
}
