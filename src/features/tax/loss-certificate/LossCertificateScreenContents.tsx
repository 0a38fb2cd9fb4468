import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { LossCertificateImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { awaitBriefly } from '@/core/util/time';
import { useCancelTaxLossCertificate, useGetTaxOverview, useRequestTaxLossCertificate } from '../taxOverviewEndpoints';
import { InfoTile } from './InfoTile';
import { useLossCertificateEnd } from './useLossCertificateEnd';

type Kind = 'request' | 'cancel';
const icons = {
  request: ['doc', 'navigation-direction-reset-size-small', 'calendar-size-default'],
  cancel: ['doc', 'calendar-size-default'],
};

/** As many as there are texts, so that the service can add some. */
function useTiles(kind: Kind) {
  const translate = useTranslate();
  const { date = '', isOver } = useLossCertificateEnd();
  // Who withdraws it then won't get it any more.
  const texts = kind === 'cancel' && isOver ? 'late-cancel' : kind;
  const tiles: { title: string; description: string }[] = [];
  for (;;) {
    const title = translate(`tax-exemption.${texts}-loss-certificate.card.title-${tiles.length}`);
    const description = translate(`tax-exemption.${texts}-loss-certificate.card.description-${tiles.length}`, { date });
    if (!title || !description) return tiles;
    tiles.push({ title, description });
  }
}

function Content({ kind, navigation }: ScreenProps & { kind: Kind }) {
  const translate = useTranslate();
  const request = useRequestTaxLossCertificate();
  const cancel = useCancelTaxLossCertificate();
  const { execute, isLoading } = kind === 'request' ? request : cancel;
  const confirm = useOneAtATime(async () => {
    const result = await execute({});
    if (result.ok) return navigation?.close();
    const isUnknown = isOutcomeUnknown(result.error);
    // Perhaps only the answer was lost.
    if (isUnknown) await awaitBriefly(useGetTaxOverview.execute({}, { staleAfterMs: 0 }));
    const wanted = kind === 'request' ? 'REQUESTED' : 'NOT_REQUESTED';
    if (!isUnknown || useGetTaxOverview.getData({})?.lossCertificate?.status !== wanted) result.error.handle();
    // What the tile says next is what is true.
    if (isUnknown) {
      useGetTaxOverview.invalidate({});
      navigation?.close();
    }
  });
  return (
    <CoreScrollView
      bottomActionsProps={{
        primaryButton: {
          text: translate(`tax-exemption.${kind}-loss-certificate.confirm`),
          loading: isLoading,
          onPress: confirm,
          testID: `confirm-${kind}-loss-certificate`,
        },
      }}
    >
      <PresentationView
        ImageComponent={LossCertificateImage}
        title={translate(`tax-exemption.${kind}-loss-certificate.title`)}
        subtitle={translate(`tax-exemption.${kind}-loss-certificate.description`)}
      />
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={10}>
        {useTiles(kind).map((tile, index) => (
          <InfoTile key={tile.title} {...tile} leftIcon={icons[kind][index] ?? 'info'} />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}

export const TaxOverviewRequestLossCertificateScreenContent = (props: ScreenProps) => <Content {...props} kind="request" />;
export const TaxOverviewCancelLossCertificateScreenContent = (props: ScreenProps) => <Content {...props} kind="cancel" />;
