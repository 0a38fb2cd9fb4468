/*
 * Offers small buttons that lead to more about extended hours: a video, the FAQ and an article on
 * the risks. They share one styled button, which translates its own label. The video button is
 * also exported to stand alone, outside the row.
 */
import { openDocument } from '@/core/documents/openDocument';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { videoPreviewFlyout } from '@/core/ui/components/videos';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { settings } from '@/core/util/buildSettings';
import { faqFlyout } from '@/features/support/faqFlyout';

/**
 * `text` is left out because the label comes from the key, which is limited to the three labels in
 * use here.
 */
type InfoButtonProps = Omit<CoreButtonProps, 'text'> & {
  localizationKey: 'extended-hours.flyout.video.button' | 'social.label.faq' | 'extended-hours.flyout.risk.button';
};

/**
 * The passed props are spread last, so a caller can override any default, such as the height of
 * 40.
 */
function InfoButton({ localizationKey, ...props }: InfoButtonProps) {
  return (
    <CoreButton.SecondarySmall
      text={useTranslate()(localizationKey)}
      height={40}
      paddingHorizontal={10}
      iconSize={24}
      iconColor="icon"
      textColor="text1"
      backgroundColor="altBackground"
      marginTop={10}
      marginRight={10}
      {...props}
    />
  );
}

/**
 * The video id is looked up at the press, in the language of that moment. `||` falls back to the
 * build settings for an empty translation too.
 */
export const VideoButton = () => (
  <InfoButton
    localizationKey="extended-hours.flyout.video.button"
    icon="play-video-variant-stroked"
    onPress={() => videoPreviewFlyout.open({ videoId: translate('extended-hours.flyout.video-id') || settings.extendedHoursVideoId })}
  />
);

/**
 * Video and risks appear only when asked for; the FAQ button has no flag and is always there.
 */
type Props = Omit<CoreViewProps, 'children'> & { hasVideoButton?: boolean; hasRisksButton?: boolean };

/** Where to learn more. */
export const InfoButtonsRow = ({ hasVideoButton, hasRisksButton, ...props }: Props) => (
  <CoreView flexDirection="row" flexWrap="wrap" {...props}>
    {hasVideoButton && <VideoButton />}
    <InfoButton localizationKey="social.label.faq" icon="help" onPress={() => faqFlyout.open({ id: 'extended-market-hours' })} />
    {hasRisksButton && (
      <InfoButton
        localizationKey="extended-hours.flyout.risk.button"
        icon="info"
        onPress={() => void openDocument({ type: 'webview', url: settings.extendedHoursRisksArticleUrl })}
      />
    )}
  </CoreView>
);
