/*
 * Draws the top of the home screen four times: a gain, a loss, a margin account and one still
 * loading. The figures are fixed, and each account passes through the backdrop into the same
 * content component, which decides between amounts and skeletons. The chart is handed down as a
 * component, so it can read theme colours through hooks when it is drawn.
 */
import type { ReactNode } from 'react';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { Widget } from '@/core/ui/Widget';
import { DayResultText } from '@/features/home/DayResultText';
import { HomeBackdrop } from '@/features/home/HomeFrame';
import { InvestmentsValueLine } from '@/features/portfolio/InvestmentsValueLine';

const ignore = () => {};
/**
 * Shared by both charts: Gain draws it from 0 up to 36, Loss from 36 down to 0.
 */
const past = [0, 4, 3, 9, 7, 12, 10, 18, 16, 15, 22, 19, 27, 31, 28, 36];

const Gain = () => <InvestmentsValueLine values={past} color={useColors().positive} />;
/**
 * toReversed makes a copy; reverse would turn the shared array round in place and change the other
 * chart as well.
 */
const Loss = () => <InvestmentsValueLine values={past.toReversed()} color={useColors().negative} />;
/**
 * The ring's share and the text are written separately, so 0.31 and 31% have to be changed
 * together.
 */
const Margin = () => (
  <CoreView alignItems="flex-end">
    <ProgressRing size={64} width={5} share={0.31} color="negative">
      <CoreText.CaptionStrong lineHeight="compact">31%</CoreText.CaptionStrong>
    </ProgressRing>
  </CoreView>
);

type Tile = [title: string, amount: string | undefined];
/**
 * Leaving out value means loading. The tile amounts are finished strings and aren't computed from
 * it, so the sums are kept by hand: £9,316.54, £3,172.40 and £301.50 make the first account's
 * 12,790.44. The rate is a fraction: 152.02 gained on 12,638.42 is about 0.012.
 */
type Props = { value?: number; result?: number; rate?: number; whole: Tile; Chart: () => ReactNode; parts: readonly Tile[] };

const Account = (props: Props) => (
  <HomeBackdrop>
    <Content {...props} />
  </HomeBackdrop>
);

function Content({ value, result = 0, rate, whole, Chart, parts }: Props) {
  // Compares with undefined and not for falsiness, so an account worth 0 shows its amount and not
  // a skeleton.
  const loading = value === undefined;
  // While loading, the chart is withheld from its tile, so the fourth account never draws the Gain
  // it is given.
  return (
    <Skeleton.Container color="widgetBackground" padding={15} gap={10}>
      <CoreView>
        {loading ? <CurrencyAmountSkeleton.ExtraLarge /> : <CurrencyAmount.ExtraLarge value={value} currency="GBP" precision={2} />}
        {loading ? <Skeleton.Bone width="40%" height={12} marginVertical={4} /> : <DayResultText result={result} rate={rate} />}
      </CoreView>
      <CoreView flexDirection="row" gap={10} height={146}>
        <CoreView flex={1}>
          <Widget.KeyValueTile
            title={whole[0]}
            description={whole[1]}
            loading={loading}
            AdditionalContent={loading ? undefined : Chart}
            alignAdditionalContent="bottom"
            onPress={ignore}
          />
        </CoreView>
        <CoreView flex={1} gap={10}>
          {parts.map(([title, description]) => (
            <Widget.KeyValueTile key={title} title={title} description={description} loading={loading} />
          ))}
        </CoreView>
      </CoreView>
    </Skeleton.Container>
  );
}

/** What home begins with, for accounts that are far apart. */
export const HomeSection = () => (
  <CoreScrollView contentContainerStyle={{ gap: 10 }}>
    <Account
      value={12_790.44}
      result={152.02}
      rate={0.012}
      whole={['Investments', '£9,316.54']}
      Chart={Gain}
      parts={[
        ['Cash', '£3,172.40'],
        ['In orders', '£301.50'],
      ]}
    />
    <Account
      value={12_480_320.66}
      result={-719_533.85}
      rate={-0.0545}
      whole={['Investments', '£12,479,069.11']}
      Chart={Loss}
      parts={[
        ['Cash', '£1,251.55'],
        ['Card', '£0.00'],
      ]}
    />
    <Account
      value={1369.16}
      result={0}
      whole={['Margin health', 'Call for margin']}
      Chart={Margin}
      parts={[
        ['Free funds', '£491.35'],
        ['Total margin', '£877.81'],
      ]}
    />
    <Account
      whole={['Investments', undefined]}
      Chart={Gain}
      parts={[
        ['Cash', undefined],
        ['In orders', undefined],
      ]}
    />
  </CoreScrollView>
);
