export const CompanyDetailsSummaryContentPresets = {
  PeriodsVerticalPadding: 15,
  PeriodTagWidth: 76,
  MarginBetweenPeriodTags: 5,
  SegmentTag: { Height: 37, ContainerPaddingTop: 20, ContainerPaddingBottom: 10 },
} as const;

export const CompanyDetailsBarChartPresets = { Height: 224, Gap: 10, LegendItemHeight: 20 } as const;

/** As high as a bar chart with one line of legend: nothing moves when the one takes the other's place. */
export const CompanyDetailsSankeyChartHeight =
  CompanyDetailsBarChartPresets.Height + CompanyDetailsBarChartPresets.Gap + CompanyDetailsBarChartPresets.LegendItemHeight;
