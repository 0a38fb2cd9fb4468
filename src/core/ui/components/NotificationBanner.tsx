import type { ComponentType } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { overPreset } from '../overPreset';
import type { ColorCode, Palette } from '../palettes';
import { PressableCard, PressableCardTitle } from '../PressableCard';
import { useColors } from '../theme';
import { CircularRedWarningIcon, CircularYellowWarningIcon } from './CircularYellowWarningIcon';
import { DismissableContainer, type DismissableContainerProps, useDismissableContainerContext } from './DismissableContainer';
import {
  type DismissalsInfo,
  dismissContainerById,
  getIsContainerDismissedInLocalStorage,
  recoverContainerById,
  useIsContainerDismissedInLocalStorage,
} from './dismissals';

export type NotificationBannerProps = Pick<CoreViewProps, MarginKey | 'flex' | 'flexGrow' | 'flexShrink'> &
  Pick<DismissableContainerProps, 'dismissible' | 'dismissRecoveryStrategy' | 'disableLocalStorage' | 'onDidDismiss'> & {
    id: string;
    title: string;
    description: string;
    buttonText?: string;
    onPress?: () => void;
    /** Without it the button does what the card does. */
    onButtonPress?: () => void;
    IconComponent?: ComponentType;
    backgroundColor?: ColorCode;
    sourceUI: string;
  };

const getUniqueId = (id: string): string => `notification-banner-${id}`;

export const dismissNotificationBanner = (id: string): DismissalsInfo | undefined => dismissContainerById(getUniqueId(id));
export const recoverNotificationBanner = (id: string): DismissalsInfo | undefined => recoverContainerById(getUniqueId(id));
export const getIsNotificationBannerDismissedInLocalStorage = (id: string): boolean =>
  getIsContainerDismissedInLocalStorage(getUniqueId(id));
export const useIsNotificationBannerDismissedInLocalStorage = (id: string): boolean =>
  useIsContainerDismissedInLocalStorage(getUniqueId(id));

function NotificationBannerMaster({
  dismissible,
  dismissRecoveryStrategy,
  disableLocalStorage,
  onDidDismiss,
  ...props
}: NotificationBannerProps) {
  return (
    <DismissableContainer id={getUniqueId(props.id)} {...{ dismissible, dismissRecoveryStrategy, disableLocalStorage, onDidDismiss }}>
      <Content {...props} dismissible={dismissible} />
    </DismissableContainer>
  );
}

function Content({
  id,
  title,
  description,
  buttonText,
  onPress,
  onButtonPress,
  IconComponent,
  backgroundColor,
  dismissible,
  sourceUI,
  ...box
}: NotificationBannerProps) {
  const follow = (run: (() => void) | undefined) =>
    run &&
    (() => {
      run();
      AmplitudeLogger.logEvent('notification-banner-pressed', { id, sourceUI });
    });
  const press = follow(onPress);
  return (
    <PressableCard
      {...box}
      paddingHorizontal={20}
      paddingTop={15}
      paddingBottom={20}
      borderRadius={20}
      backgroundColor={backgroundColor}
      onPress={press}
      testID={`notification-banner-${id}`}
    >
      <CoreView flexDirection="row" justifyContent="space-between" alignItems="flex-start" minHeight={32} gap={5}>
        <PressableCardTitle flexDirection="row" flexShrink={1} gap={6} aria-label={title}>
          {IconComponent && (
            <CoreView width={24} height={32} justifyContent="center">
              <IconComponent />
            </CoreView>
          )}
          <CoreView flexShrink={1} minHeight={32} justifyContent="center">
            <CoreText.ContentTitle lineHeight={24} numberOfLines={2}>
              {title}
            </CoreText.ContentTitle>
          </CoreView>
        </PressableCardTitle>
        {dismissible && <DismissButton id={id} sourceUI={sourceUI} />}
      </CoreView>
      <CoreText.Master fontSize={13} weight={400} lineHeight={20} color="text1" marginTop={10}>
        {description}
      </CoreText.Master>
      {buttonText ? (
        <CoreButton.OutlinedTiny
          alignSelf="flex-start"
          marginTop={10}
          borderColor="stroke"
          text={buttonText}
          onPress={follow(onButtonPress) ?? press}
        />
      ) : null}
    </PressableCard>
  );
}

function DismissButton({ id, sourceUI }: Pick<NotificationBannerProps, 'id' | 'sourceUI'>) {
  const translate = useTranslate();
  const { skeleton, icon } = useColors();
  const dismiss = useDismissableContainerContext();
  return (
    <CoreView
      aria-label={translate('UIControls.close')}
      width={24}
      height={32}
      justifyContent="center"
      hitSlop={10}
      onPress={() => {
        const totalDismissalsCount = dismiss()?.totalDismissals ?? 0;
        AmplitudeLogger.logEvent('notification-banner-dismiss', { id, totalDismissalsCount, sourceUI });
      }}
      testID="dismiss-button"
    >
      <Svg width={24} height={24} viewBox="0 0 24 24">
        <Circle cx={12} cy={12} r={12} fill={skeleton} />
        <Path d="M8.5 8.5l7 7M15.5 8.5l-7 7" stroke={icon} strokeWidth={1.6} strokeLinecap="round" />
      </Svg>
    </CoreView>
  );
}

const SIZE = 20;
const WarningIcon = () => <CircularYellowWarningIcon size={SIZE} />;
const NegativeWarningIcon = () => <CircularRedWarningIcon size={SIZE} />;

function InfoIcon() {
  const { brand, white } = useColors();
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20">
      <Circle cx={10} cy={10} r={10} fill={brand} />
      <Circle cx={10} cy={5.8} r={1.3} fill={white} />
      <Path d="M10 9.2v5.2" stroke={white} strokeWidth={2} strokeLinecap="round" />
    </Svg>
  );
}

function PositiveCheckMarkIcon() {
  const { positive, white } = useColors();
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20">
      <Circle cx={10} cy={10} r={10} fill={positive} />
      <Path d="M5.8 10.4l2.9 2.9 5.5-6.1" fill="none" stroke={white} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}

const createPreset = (getPreset: (colors: Palette) => Partial<NotificationBannerProps>) =>
  function NotificationBannerVariant(props: NotificationBannerProps) {
    return <NotificationBannerMaster {...overPreset({ dismissible: true, ...getPreset(useColors()) }, props)} />;
  };

/** A notice among a screen's own content. Once the customer has sent it away, it stays away. */
export const NotificationBanner = {
  Neutral: createPreset(({ altBackground }) => ({ IconComponent: InfoIcon, backgroundColor: altBackground })),
  Warning: createPreset(({ highlightWarning }) => ({
    IconComponent: WarningIcon,
    backgroundColor: highlightWarning,
  })),
  Negative: createPreset(({ highlightNegative }) => ({
    IconComponent: NegativeWarningIcon,
    backgroundColor: highlightNegative,
  })),
  Positive: createPreset(({ highlightPositive }) => ({ IconComponent: PositiveCheckMarkIcon, backgroundColor: highlightPositive })),
  Master: NotificationBannerMaster,
};
