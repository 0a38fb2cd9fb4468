/*
 * Offers two ways to prove that a card is the customer's: a bank statement or photos of the card.
 * Both are always offered; preferCardPhotos changes only which comes first. The chosen row opens
 * its screen with the same paymentMethodId.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PersonalIdImage } from '@/core/ui/images/identityImages';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { verifyCardOwnershipBankStatementScreen, verifyCardOwnershipCardPhotosScreen } from '../ownershipScreens';

type Props = ScreenProps<{ paymentMethodId: string; preferCardPhotos?: boolean }>;

export function VerifyCardOwnershipScreenContent({ paymentMethodId, preferCardPhotos }: Props) {
  const t = useTranslate();
  // The kind serves as list key, as the tail of two translation keys and, in lower case, as
  // testID: CARD_PHOTOS becomes card_photos. Renaming one therefore changes texts and test ids as
  // well. The const assertion keeps each kind a literal, so that the composed translation keys
  // stay exact.
  const statement = { kind: 'TRANSACTION_STATEMENT', screen: verifyCardOwnershipBankStatementScreen } as const;
  const photos = { kind: 'CARD_PHOTOS', screen: verifyCardOwnershipCardPhotosScreen } as const;
  return (
    <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding }}>
      <PresentationView
        ImageComponent={PersonalIdImage}
        title={t('payments.verification.CARD.UNVERIFIED.title')}
        subtitle={t('payments.verification.CARD.UNVERIFIED.description')}
      />
      <CoreView gap={10} paddingTop={10}>
        {(preferCardPhotos ? [photos, statement] : [statement, photos]).map(({ kind, screen }) => (
          <ListItem.RightArrow
            key={kind}
            title={t(`identity-verification.${kind}`)}
            description={t(`payments.verification.card-ownership.${kind}`)}
            backgroundColor="altBackground"
            borderRadius={20}
            testID={kind.toLowerCase()}
            onPress={() => screen.open({ paymentMethodId })}
          />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
