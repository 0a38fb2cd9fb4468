/*
 * Builds the More tab from top to bottom: a promotion, the account selector, the rows that apply
 * to the customer, the action buttons and the fine print. Which buttons there are, and whether the
 * first is docked at the bottom, comes from a configuration of ids; the buttons themselves are
 * made here. Rows come ready from useMoreRows, so this code only lays them out.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { Versioning } from '@/core/util/versioning';
import { useSwitchSubSystem } from '@/features/accounts/useSwitchSubSystem';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { Plug } from '@/features/promotions/Plug';
import { useCustomerDealer } from '@/store/customer/customer';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { HorizontalAccountSelector } from './HorizontalAccountSelector';
import { useMoreRows } from './useMoreRows';
import { type MoreTabFooterButtonId, useMoreTabFooterButtonConfig } from './useMoreTabFooterButtonConfig';

/**
 * Makes all the buttons on each render, wanted or not: some need hooks, which mustn't depend on
 * the configuration. The record type asks for an entry for every id, so a new id won't compile
 * until it has a button here.
 */
function useFooterButtons(): Record<MoreTabFooterButtonId, CoreButtonProps> {
  const translate = useTranslate();
  const deposit = useStartDepositFlow();
  return {
    deposit: {
      text: translate('UIControls.depositNoColon'),
      loading: deposit.isLoading,
      onPress: () => deposit.start({ sourceUI: 'more-menu' }),
      testID: 'more-deposit',
    },
    'id-verification': {
      text: translate('more-tab.id-verification'),
      onPress: () => openIdentityVerification('button'),
      testID: 'more-id-verification',
    },
    'switch-to-practice': {
      text: translate('SingleLogin.switchToPracticeAccount'),
      onPress: useSwitchSubSystem('more'),
      testID: 'more-switch-to-practice',
    },
  };
}

export function MoreScreenContent() {
  const buttons = useFooterButtons();
  const { isFirstButtonDocked, buttonIds } = useMoreTabFooterButtonConfig();
  // A button without onPress has nothing to offer and drops out. That happens before the first is
  // picked, so the next one moves up and may be docked in its place.
  const [first, ...others] = buttonIds.map((id) => buttons[id]).filter(({ onPress }) => onPress);
  // The docked button mustn't appear a second time among the others. With deposit and
  // id-verification, docking leaves only id-verification in the content; without docking both are
  // there, in that order. With no buttons at all the list is empty.
  const inContent = isFirstButtonDocked || !first ? others : [first, ...others];
  // The content grows to at least the height of the screen, which gives the fine print room to
  // move down. The last row has no separator of its own, as one for the whole list follows it.
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1 }} bottomActionsProps={isFirstButtonDocked ? { primaryButton: first } : undefined}>
      <Plug id="more-tab-header" marginHorizontal={DefaultScrollViewPadding} marginBottom={10} />
      <CoreView marginTop={10} marginBottom={15}>
        <HorizontalAccountSelector />
      </CoreView>
      {useMoreRows().map(({ id, Icon, title, value, isWarning, onPress }, index, rows) => (
        <ListItem.RightArrow
          key={id}
          testID={id}
          LeftColumnContentComponent={Icon}
          title={title}
          rightText={value}
          rightTextColor={isWarning ? 'warning' : undefined}
          onPress={onPress as () => unknown}
          bottomSeparator={index < rows.length - 1}
        />
      ))}
      <HorizontalSeparator marginHorizontal={DefaultScrollViewPadding} />
      <CoreView gap={10} margin={DefaultScrollViewPadding}>
        {inContent.map((button) => (
          <CoreButton.Secondary key={button.testID} {...button} width="100%" maxWidth={480} alignSelf="center" />
        ))}
      </CoreView>
      <FinePrint />
    </CoreScrollView>
  );
}

/**
 * The automatic top margin takes up the free height, so on a tall screen this stands at the bottom
 * and on a short one right after the buttons. The disclaimer is left out while no dealer is known.
 */
function FinePrint() {
  const translate = useTranslate();
  const { text2 } = useColors();
  const dealer = useCustomerDealer();
  const text = { selectable: true, color: text2, textAlign: 'center' } as const;
  return (
    <CoreView marginTop="auto" marginHorizontal={DefaultScrollViewPadding} gap={10} paddingBottom={10}>
      <CoreText.FinePrint {...text} testID="app-version">
        {translate('menu.app-version', { version: Versioning.displayVersion })}
      </CoreText.FinePrint>
      {dealer && <CoreText.FinePrint {...text}>{translate(`dealer-disclaimer.${dealer}`)}</CoreText.FinePrint>}
    </CoreView>
  );
}
