import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { TradingType } from '@/core/schemas/accountKinds';
import { type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import type { ColorCode } from '@/core/ui/palettes';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { getIntegerDigitsCount } from '@/core/util/rounding';
import { getAmountInputScalingThresholdsBasedOnDeviceSize } from './moveFundsAmounts';
import type { AccountRole } from './moveFundsProblem';

type AccountTypeButtonProps = {
  testID: string;
  accountRole: AccountRole;
  tradingType: TradingType;
  canChangeAccount: boolean;
  onPress: (accountRole: AccountRole) => void;
};

export function AccountTypeButton({ testID, accountRole, tradingType, canChangeAccount, onPress }: AccountTypeButtonProps) {
  const t = useTranslate();
  return (
    <CoreRow
      gap={6}
      minHeight={40}
      onPress={canChangeAccount ? () => onPress(accountRole) : undefined}
      aria-label={canChangeAccount ? `${t(`move-funds.${accountRole}`)}, ${getAccountNameByTradingType(tradingType)}` : undefined}
      testID={testID}
    >
      <TradingTypeLogo tradingType={tradingType} type="short-horizontal-small" />
      {canChangeAccount && <Icon name="direction-direction-down-thickness-thick" size={14} color="altIcon" />}
    </CoreRow>
  );
}

type AccountBalanceProps = {
  testID: string;
  text: string;
  textColor?: ColorCode;
  onPress?: () => void;
  disabled?: boolean;
  shakeableRef?: Ref<ShakeableHandle>;
  'aria-label'?: string;
};

export function AccountBalance({ text, textColor, shakeableRef, ...button }: AccountBalanceProps) {
  return (
    <CoreAnimations.Shakeable ref={shakeableRef}>
      <CoreView minHeight={20} justifyContent="center" hitSlop={12} {...button}>
        <CoreText.Caption color={textColor ?? 'text2'} lineHeight={20} monospacedDigits textTransform="none">
          {text}
        </CoreText.Caption>
      </CoreView>
    </CoreAnimations.Shakeable>
  );
}

export type MoveInputHandle = { shake: ShakeableHandle['shake']; focus: () => void; isFocused: () => boolean };

type InputProps = {
  ref?: Ref<MoveInputHandle>;
  accountRole: AccountRole;
  value: number | undefined;
  currency: string;
  onChange: (value: number | undefined) => void;
  onFocus: (accountRole: AccountRole) => void;
};

const USUAL_INTEGER_DIGITS = 8;
const signs = { from: 'negative', to: 'positive' } as const;

export function Input({ ref, accountRole, value, currency, onChange, onFocus }: InputProps) {
  const t = useTranslate();
  const container = { ...useContainerDimensions(), insets: useContainerSafeAreaInsets() };
  const [width, setWidth] = useState(180);
  const [maximumIntegerDigits, setMaximumIntegerDigits] = useState(USUAL_INTEGER_DIGITS);
  const field = useRef<AmountInputHandle>(null);
  const shakeable = useShakeableRef();
  useImperativeHandle(ref, () => ({
    shake: (missing) => shakeable.current?.shake(missing),
    focus: () => field.current?.focus(),
    isFocused: () => field.current?.isFocused() ?? false,
  }));
  return (
    <CoreView flex={1} alignItems="flex-end" opacity={value ? 1 : 0.5} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <CoreAnimations.Shakeable ref={shakeable}>
        {/* The amount fits itself into the room beside the account. */}
        <ContainerProvider value={{ ...container, width: width + 2 * DefaultScrollViewPadding }}>
          <AmountInput
            ref={field}
            value={value}
            onChange={onChange}
            onFocus={() => {
              setMaximumIntegerDigits(Math.max(USUAL_INTEGER_DIGITS, getIntegerDigitsCount(value ?? 0)));
              onFocus(accountRole);
            }}
            currency={currency}
            fontSize={30}
            height={40}
            sign={signs[accountRole]}
            placeholder="0"
            placeholderTextColor="text1"
            minimumFractionDigits={2}
            maximumFractionDigits={2}
            maximumIntegerDigits={maximumIntegerDigits}
            scalingThresholds={getAmountInputScalingThresholdsBasedOnDeviceSize(container)}
            valueWhenEmptyOnBlur="none"
            controlledWhileFocused
            takesKeys={accountRole === 'from'}
            noIosDoneToolbar
            aria-label={t(`move-funds.${accountRole}`)}
            testID={`move-funds-${accountRole}-amount`}
          />
        </ContainerProvider>
      </CoreAnimations.Shakeable>
    </CoreView>
  );
}
