/*
 * Shows a linked page as a card: picture, origin, title, words and date. The three kinds of
 * record, tweet, image and generic, are first brought to one shape by `describe`, so that the
 * layout needs no cases of its own beyond the header. The card itself handles loading, pressing,
 * sharing and removal, and leaves the drawing of loaded data to `Content`. The header and the date
 * hook are exported for use elsewhere.
 */
import { memo } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { LinkPreview as LinkPreviewRecord } from '@/core/schemas/linkPreview';
import { shareUrl } from '@/core/ui/components/share';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { SociallogosXImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { shortenUrl } from '@/core/ui/markup/LinkConverterComponent';
import { addDays, toCalendarDate } from '@/core/util/calendarDate';
import { useToday } from '@/core/util/timers';
import { getUrlObject } from '@/core/util/urls';

/**
 * Fixed, since the height of the card isn't known before its data.
 */
const LOADING_HEIGHT = 240;
const PICTURE_HEIGHT = 146;

/**
 * `type` decides which fields are used: `tweet` shows name and handle, `generic` the site's name.
 * With another value only the picture is left.
 */
type HeaderProps = {
  type: string;
  name?: string;
  handle?: string;
  siteName?: string;
  imageUrl?: string;
  style?: CoreViewProps['style'];
};

/** Where a linked page comes from. */
export function LinkPreviewHeader({ type, name, handle, siteName, imageUrl, style }: HeaderProps) {
  return (
    <CoreRow gap={6} style={style}>
      {imageUrl && <CoreImage source={imageUrl} width={20} height={20} borderRadius={5} />}
      {type === 'tweet' && (
        <CoreText.Caption plain lineHeight="compact" numberOfLines={1} flex={1}>
          {handle ? `${name} @${handle}` : name}
        </CoreText.Caption>
      )}
      {type === 'generic' && (
        <CoreText.Caption plain lineHeight="compact" numberOfLines={1} flex={1}>
          {siteName}
        </CoreText.Caption>
      )}
      {type === 'tweet' && <SociallogosXImage marginLeft={4} />}
    </CoreRow>
  );
}

/** Of a linked item: the day is named while it is near, the year only when it isn't this one. */
export function useLinkDate(): (timestamp: number) => string {
  const translate = useTranslate();
  const formatTime = useDateFormatter('00:00');
  const formatDay = useDateFormatter('1 Jan, 00:00');
  const formatYear = useDateFormatter('1 Jan 1970, 00:00');
  const today = useToday();
  // Compares calendar days, not hours passed: something from 23:50 read at 00:10 is already of
  // yesterday.
  return (timestamp) => {
    const day = toCalendarDate(timestamp);
    if (day === today) return `${translate('Date.today')} ${formatTime(timestamp)}`;
    if (day === addDays(today, -1)) return `${translate('Date.yesterday')} ${formatTime(timestamp)}`;
    // The first four characters of a calendar date are its year. On 2 January a date of 30
    // December is therefore written with its year, though it is only days old.
    return day.slice(0, 4) === today.slice(0, 4) ? formatDay(timestamp) : formatYear(timestamp);
  };
}

/** The same few facts, whatever kind of page it is. */
function describe(data: LinkPreviewRecord) {
  const host = shortenUrl(getUrlObject(data.url)?.hostname.replace(/^www\./, '') ?? data.url);
  // There is no default, so a new kind of record needs a case here: `Content` takes the result
  // apart at once and would fail on undefined.
  switch (data.type) {
    case 'tweet': {
      const { name, handle, avatar } = data.author;
      return { header: { name, handle, imageUrl: avatar }, words: data.text, date: data.ts };
    }
    case 'image':
      // This `type` replaces the record's own, because `Content` spreads the header after
      // `data.type`. With `image` the header would show no host.
      return { header: { type: 'generic', siteName: host } };
    case 'generic':
      // The host comes first, so that the single line cuts off the page's own name before it. A
      // missing name is filtered out together with its separator.
      return {
        // A page may call itself anything.
        header: { siteName: [host, data.siteName].filter(Boolean).join(' · '), imageUrl: data.favicon },
        title: data.title,
        words: data.description,
        date: data.ts,
      };
  }
}

type Props = Pick<CoreViewProps, MarginKey | 'testID'> & {
  /** Absent while it is looked up. */
  data?: LinkPreviewRecord;
  /**
   * The outer width, borders included.
   */
  containerWidth: number;
  /**
   * Without it a press does nothing, but a long press still shares the address. The card passes
   * true for `isPreview`.
   */
  onPress?: (url: string, isPreview: boolean) => void;
  isLoading?: boolean;
  /**
   * Independent of loading, so a preview can be removed before it has arrived.
   */
  isRemovable?: boolean;
  onRemovePress?: () => void;
};

/** A card for the page that a message links to. */
export const LinkPreview = memo(function LinkPreview({
  data,
  containerWidth,
  onPress,
  isLoading,
  isRemovable,
  onRemovePress,
  ...props
}: Props) {
  const translate = useTranslate();
  // Only after the hook, which has to run at every render. Past this line there is data or a
  // loader to show, and while loading the loader wins even over data that is present.
  if (!isLoading && !data) return null;
  return (
    <CoreView {...props} width={containerWidth}>
      <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden">
        {isLoading || !data ? (
          <CoreView height={LOADING_HEIGHT}>
            <Loader />
          </CoreView>
        ) : (
          <CoreView
            role="link"
            onPress={onPress && (() => onPress(data.url, true))}
            onLongPress={() => shareUrl(data.url)}
            testID="link-preview-content"
          >
            <Content data={data} width={containerWidth - 2} />
          </CoreView>
        )}
      </CoreView>
      {isRemovable && (
        <Icon
          name="close-small"
          size={14}
          containerSize={32}
          position="absolute"
          top={10}
          right={10}
          backgroundColor="overlayBackground"
          aria-label={translate('social.link-preview.remove')}
          onPress={() => onRemovePress?.()}
          testID="link-preview-remove"
        />
      )}
    </CoreView>
  );
});

/**
 * A component of its own, so that the hooks for dates run only once there is data. The width is
 * that within the card's borders of 1 on either side: 300 outside leaves 298.
 */
function Content({ data, width }: { data: LinkPreviewRecord; width: number }) {
  const formatDate = useLinkDate();
  // What `describe` leaves out is undefined and takes up no room. Words get three lines where
  // there is no title and one beneath a title. A date of 0 counts as none, and the `!!` before it
  // keeps the bare 0 from being rendered.
  const { header, title, words, date } = describe(data);
  return (
    <>
      {data.image && (
        <CoreImage source={data.image.url} width={width} height={PICTURE_HEIGHT} resizeMode="cover" backgroundColor="altBackground" />
      )}
      <CoreView paddingTop={12} paddingBottom={14} paddingHorizontal={15}>
        <LinkPreviewHeader type={data.type} {...header} />
        {title && (
          <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={1} marginTop={5}>
            {title}
          </CoreText.DescriptionStrong>
        )}
        {words && (
          <CoreText.DescriptionLight plain lineHeight="compact" numberOfLines={title ? 1 : 3} color="text2" marginTop={title ? 2 : 5}>
            {words}
          </CoreText.DescriptionLight>
        )}
        {!!date && (
          <CoreText.Caption plain lineHeight="compact" marginTop={5}>
            {formatDate(date)}
          </CoreText.Caption>
        )}
      </CoreView>
    </>
  );
}
