/*
 * Lays out small controls in a wrapping row, then status indicators, headers in four variants and
 * a button that opens a presentation screen. The list and filter buttons share one piece of state,
 * and the close, info and play buttons do nothing when pressed. The presentation screen is opened
 * from the press handler with its content given as plain data.
 */
import { useRef, useState } from 'react';
import { FeatureStatusIndicator } from '@/core/ui/components/FeatureStatusIndicator';
import { FilterIconButton } from '@/core/ui/components/FilterIconButton';
import { IconButton } from '@/core/ui/components/IconButton';
import { presentationScreen } from '@/core/ui/components/presentationScreen';
import { RoundedListButton } from '@/core/ui/components/RoundedButtons';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { ToggleKeyboardButton } from '@/core/ui/components/ToggleKeyboardButton';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CloseButton } from '@/core/ui/legacy/CloseButton';
import { HorizontalSeparator, VerticalSeparator } from '@/core/ui/separators';

const noop = () => {};

export function ControlsSection() {
  // One flag feeds both list buttons and the filter button, so pressing one of the three changes
  // how all of them look.
  const [isIn, setIsIn] = useState(false);
  const toggle = () => setIsIn(!isIn);
  // The useRef call sits inside the JSX and works because it runs on every render; putting that
  // button behind a condition would change the order of hooks. In the list of headers, all four
  // variants get the same iconProps, while rightIcon is true for 'group' alone. The variant is
  // also the React key, so an entry must not be repeated.
  return (
    <CoreScrollView>
      <CoreRow flexWrap="wrap" gap={16} padding={20}>
        <RoundedListButton isListed={isIn} onPress={toggle} aria-label="In the list" />
        <RoundedListButton isListed={isIn} onPress={toggle} aria-label="In the list" size={40} />
        <FilterIconButton hasSelection={isIn} onPress={toggle} />
        <CloseButton onPress={noop} />
        <VerticalSeparator />
        <IconButton rank="transparent" size={32} iconProps={{ name: 'info', size: 18, color: 'icon' }} aria-label="Info" onPress={noop} />
        <IconButton
          rank="outlined"
          size={50}
          iconProps={{ name: 'play-video', size: 26, color: 'icon' }}
          aria-label="Play"
          onPress={noop}
        />
        <ToggleKeyboardButton hasBorder inputRef={useRef(null)} />
      </CoreRow>
      <CoreView flexDirection="row" gap={24} paddingHorizontal={20}>
        <FeatureStatusIndicator status="on" />
        <FeatureStatusIndicator status="paused" underline />
        <FeatureStatusIndicator status="off" size="big" />
      </CoreView>
      {(['section', 'small', 'group', 'flyout'] as const).map((variant) => (
        <CoreView key={variant}>
          <TavoHeader
            variant={variant}
            title={`Header “${variant}”`}
            rightIcon={variant === 'group'}
            iconProps={{ name: 'info', size: 20, color: 'altIcon', onPress: noop }}
          />
          <HorizontalSeparator marginHorizontal={20} />
        </CoreView>
      ))}
      <CoreView padding={20}>
        <CoreButton.Secondary
          text="Presentation screen"
          onPress={() =>
            presentationScreen.open({
              contentData: {
                title: { type: 'text', text: 'Thank you' },
                description: { text: 'We have your documents, and will write to you within a day.', alignCenter: true },
              },
            })
          }
        />
      </CoreView>
    </CoreScrollView>
  );
}
