import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showAlert } from '@/core/ui/components/alerts';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { useAuthorisedRequest } from '../authorisation/useAuthorisedRequest';
import { CardPreview } from '../card-picture/CardPreview';
import type { Card, CardWallet } from '../cardSchemas';
import { useGetCards, useSetCardWalletStatus } from '../cardsEndpoints';
import { Facts } from '../details/Facts';

const findWallet = (cards: readonly Card[] | null, { tokenReferenceId }: CardWallet) =>
  cards?.flatMap(({ wallets }) => wallets).find((wallet) => wallet.tokenReferenceId === tokenReferenceId);

export function AppleWalletVerificationScreenContent({ card, wallet, navigation }: ScreenProps<{ card: Card; wallet: CardWallet }>) {
  const t = useTranslate();
  const isVerified = findWallet(useGetCards({}).data, wallet)?.status === 'ACTIVE';
  const { execute, currentlyLoading } = useAuthorisedRequest({ reason: 'CARD_WALLET_VERIFICATION', isAlwaysAskedFor: true }, 'sending');
  const decide = useOneAtATime(async (state: 'ACTIVE' | 'TERMINATED') => {
    const result = await execute((clientAuthenticationToken) =>
      useSetCardWalletStatus.execute({
        query: {
          cardId: card.id,
          tokenReferenceId: wallet.tokenReferenceId,
          walletProvider: wallet.provider === 'GOOGLE' ? 'GOOGLE' : 'APPLE',
        },
        body: { state, clientAuthenticationToken },
      }),
    );
    let isDone = result.ok;
    if (!result.ok) {
      if (!result.error) return;
      const isRefused = result.error.type === 'WalletVerificationFailed';
      if (!isRefused && !isOutcomeUnknown(result.error)) return result.error.handle();
      const cards = await useGetCards.execute({}, { staleAfterMs: 0 });
      const present = findWallet(cards.ok ? cards.data : null, wallet);
      isDone = cards.ok && (state === 'ACTIVE' ? present?.status === 'ACTIVE' : present === undefined);
      if (!isDone && isRefused)
        return showAlert({ title: t('cards.wallet-verification.failed.title'), message: t('cards.wallet-verification.failed.message') });
      if (!isDone) return showAlert({ title: t('cards.status-unknown'), message: t('cards.status-unchanged-text') });
    }
    showToast(t(state === 'ACTIVE' ? 'cards.wallet-verification.done' : 'cards.wallet-verification.removed') ?? '');
    navigation?.close();
  });
  const isSending = currentlyLoading !== null;
  return (
    <CoreScrollView
      contentContainerStyle={{
        flexGrow: 1,
        justifyContent: 'center',
        paddingHorizontal: DefaultScrollViewPadding,
        paddingTop: DefaultScrollViewPadding,
      }}
      bottomActionsProps={
        isVerified
          ? { primaryButton: { text: t('UIControls.done'), onPress: () => navigation?.close() } }
          : {
              primaryButton: {
                text: t('cards.wallet-verification.yes'),
                onPress: () => decide('ACTIVE'),
                loading: isSending,
                testID: 'verify-wallet',
              },
              secondaryButton: { text: t('cards.3ds.not-me'), onPress: () => decide('TERMINATED'), disabled: isSending },
            }
      }
      testID="wallet-verification-screen"
    >
      <CoreView alignItems="center">
        <CardPreview size="big" width={260} color={card.color} type={card.type} status={card.status} lastFour={card.lastFour} />
      </CoreView>
      <PresentationView
        title={t(isVerified ? 'cards.wallet-verification.done' : 'cards.wallet-verification.title')}
        subtitle={isVerified ? undefined : t('cards.wallet-verification.text')}
      />
      <Facts facts={[[t('cards.wallet-verification.device'), wallet.deviceName]]} />
    </CoreScrollView>
  );
}
