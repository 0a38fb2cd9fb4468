import { useId, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { describeError } from '@/core/ui/inputs/useField';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useIsMounted, useOneAtATime } from '@/core/util/hooks';
import {
  OrderExecutePermission,
  type PublicApiTokenPermissions,
  extractPublicApiOrderExecutePermissionEnabled,
  useGetPublicApiAvailableTokenPermissions,
  useGetPublicApiTokens,
  useGetRisksOfApiTradingConsent,
} from '../publicApiEndpoints';
import { createApiKey } from './createApiKey';
import { InputError } from './InputError';
import { getIPsFromString } from './ipAddresses';
import {
  type GenerateTokenParams,
  publicApiTokenDetails,
  risksOfApiTradingFlyout,
  settingsPublicApiGenerateTokenScreen,
} from './publicApiScreens';
import { PublicApiTokenPermissionsList } from './PublicApiTokenPermissionsList';

type Restriction = 'unrestricted' | 'restricted';

export function SettingsPublicApiGenerateTokenScreenContent({ openDetails = publicApiTokenDetails.open }: GenerateTokenParams) {
  const translate = useTranslate();
  const [name, setName] = useState('');
  const [restriction, setRestriction] = useState<Restriction>('unrestricted');
  const [addresses, setAddresses] = useState('');
  const [chosen, setChosen] = useState<PublicApiTokenPermissions>({});
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [isChecked, setIsChecked] = useState(false);
  const isMounted = useIsMounted();
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const [nameField, addressField, permissionList] = [useShakeableRef(), useShakeableRef(), useShakeableRef()];

  const offered = Object.keys(useGetPublicApiAvailableTokenPermissions({}).data ?? {});
  const permissions = offered.filter((permission) => chosen[permission]);
  const takenNames = useGetPublicApiTokens({}).data?.tokens?.map((token) => token.name) ?? [];
  const trimmedName = name.trim();
  // The new key is in the list before the form has left.
  const isNameTaken = !isSubmitting && takenNames.includes(trimmedName);
  const ips = getIPsFromString(addresses);
  const [nameHintId, addressHintId] = [useId(), useId()];
  const getNameError = () => {
    if (isNameTaken) return translate('public-api.generate-token.name.taken');
    return isChecked && !trimmedName ? translate('public-api.generate-token.name.missing') : undefined;
  };
  const nameError = getNameError();
  const addressError =
    isChecked && ips.invalid.length > 0
      ? translate('public-api.generate-token.addresses.invalid', { addresses: ips.invalid.join(', ') })
      : undefined;
  const missing = [
    { field: nameField, isMissing: trimmedName === '' || isNameTaken },
    { field: addressField, isMissing: restriction === 'restricted' && ips.invalid.length > 0 },
    { field: addressField, isMissing: restriction === 'restricted' && !ips.valid.length && !ips.invalid.length, what: 'entry' as const },
    { field: permissionList, isMissing: permissions.length === 0, what: 'choice' as const },
  ].filter(({ isMissing }) => isMissing);

  const toggle = useOneAtATime(async (permission: string) => {
    if (permission === OrderExecutePermission && !chosen[permission]) {
      const consent = await useGetRisksOfApiTradingConsent.execute({});
      if (!isMounted()) return;
      if (!consent.ok) return consent.error.handle();
      if (!consent.data?.accepted && !(await ask(risksOfApiTradingFlyout))) return;
    }
    setChosen((current) => ({ ...current, [permission]: !current[permission] }));
  });

  const noteSaved = useAskBeforeLosing(() => [name, addresses].some((text) => text.trim()));
  const submit = useOneAtATime(async () => {
    setIsChecked(true);
    // The last one to shake stays in view.
    if (missing.length > 0) return missing.toReversed().forEach(({ field, what }) => field.current?.shake(what));
    setIsSubmitting(true);
    const ipAllowlist = restriction === 'restricted' ? [...new Set(ips.valid)] : undefined;
    const result = await createApiKey({ name: trimmedName, permissions, ipAllowlist }, isMounted);
    if (!result?.ok) {
      setIsSubmitting(false);
      return result?.error.handle();
    }
    noteSaved();
    if (!('permissions' in result.data)) return settingsPublicApiGenerateTokenScreen.closeAllModals();
    const { id, secret, permissions: given } = result.data;
    AmplitudeLogger.logEvent('public-api-key-generated', {
      orderExecutePermissionEnabled: extractPublicApiOrderExecutePermissionEnabled(given),
    });
    settingsPublicApiGenerateTokenScreen.closeAllModals();
    await openDetails({ tokenId: id, tokenName: trimmedName, tokenSecretKey: secret });
  });

  const choose = (id: Restriction, title: string) => (
    <ListItem.Master
      leftColumn
      title={title}
      selected={restriction === id}
      onPress={() => setRestriction(id)}
      bottomSeparator={id === 'unrestricted'}
      testID={id}
    />
  );
  return (
    <CoreScrollView
      ref={scrollViewRef}
      pointerEvents={isSubmitting ? 'none' : 'auto'}
      contentContainerStyle={{ paddingTop: 10 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('public-api.generate-token.submit'),
          faded: missing.length > 0,
          loading: isSubmitting,
          onPress: submit,
          testID: 'create-key',
        },
      }}
    >
      <Shakeable ref={nameField} parentScrollViewRef={scrollViewRef}>
        <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={5} marginBottom={10}>
          <CoreInput.Outlined
            label={translate('public-api.generate-token.name')}
            value={name}
            onChange={setName}
            editable={!isSubmitting}
            {...describeError({ error: nameError, errorId: nameHintId })}
            textContentType="none"
            testID="key-name"
          />
          <InputError id={nameHintId} error={nameError} hint={translate('public-api.generate-token.name.hint')} />
        </CoreView>
      </Shakeable>
      <Shakeable ref={permissionList} parentScrollViewRef={scrollViewRef}>
        <GroupHeader title={translate('public-api.permissions')} />
        <PublicApiTokenPermissionsList
          permissions={Object.fromEntries(offered.map((permission) => [permission, chosen[permission] ?? false]))}
          onPress={toggle}
        />
      </Shakeable>
      <GroupHeader title={translate('public-api.generate-token.restriction')} />
      {choose('unrestricted', translate('public-api.generate-token.unrestricted'))}
      {choose('restricted', translate('public-api.generate-token.restricted'))}
      {restriction === 'restricted' && (
        <Shakeable ref={addressField} parentScrollViewRef={scrollViewRef}>
          <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={5}>
            <CoreInput.Outlined
              label={translate('public-api.generate-token.addresses')}
              value={addresses}
              onChange={setAddresses}
              editable={!isSubmitting}
              {...describeError({ error: addressError, errorId: addressHintId })}
              autoCapitalize="none"
              autoCorrect={false}
              textContentType="none"
              scrollViewRef={scrollViewRef}
              scrollToOnFocus
              testID="key-addresses"
            />
            <InputError id={addressHintId} error={addressError} hint={translate('public-api.generate-token.addresses.hint')} />
          </CoreView>
        </Shakeable>
      )}
    </CoreScrollView>
  );
}
