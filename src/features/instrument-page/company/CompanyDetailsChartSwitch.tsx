/*
 * Lets the customer switch between the bar and the sankey chart. The choice isn't kept here: the
 * parent passes it in and has to update it when a press is reported.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';

export type CompanyDetailsChartType = 'bar' | 'sankey';

/**
 * The order on display. Each kind is also part of a translation key and of an icon name, so a new
 * one needs both.
 */
const kinds = ['bar', 'sankey'] as const;

type Props = { chartType: CompanyDetailsChartType; onChartTypePress: (type: CompanyDetailsChartType) => void };

export function CompanyDetailsChartSwitch({ chartType, onChartTypePress }: Props) {
  const translate = useTranslate();
  // Pressing the kind that is already chosen is reported too.
  return (
    <CoreView role="radiogroup" flexDirection="row" gap={5} padding={3} borderRadius={17} backgroundColor="altBackground">
      {kinds.map((kind) => (
        <CoreView
          key={kind}
          role="radio"
          aria-checked={kind === chartType}
          aria-label={translate(`company.chart.${kind}`)}
          height={28}
          paddingVertical={6}
          paddingHorizontal={15}
          borderRadius={14}
          backgroundColor={kind === chartType ? 'mainBackground' : 'altBackground'}
          noPressFeedback
          pressDebounceDuration={0}
          onPress={() => onChartTypePress(kind)}
        >
          <Icon name={`navigation-direction-${kind}-chart`} size={16} color="icon" />
        </CoreView>
      ))}
    </CoreView>
  );
}
