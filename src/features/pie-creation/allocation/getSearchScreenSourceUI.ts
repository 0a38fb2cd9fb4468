const sources: Readonly<Record<string, 'create-pie' | 'copy-pie'>> = {
  portfolio: 'create-pie',
  'invest-in-pies-empty-portfolio': 'create-pie',
  'portfolio-call-to-action': 'create-pie',
  'round-ups-spare-change-investing': 'create-pie',
  'copy-pie': 'copy-pie',
};

/** What the search logs as the place that it was opened from. */
export function getSearchScreenSourceUI(sourceUI: string) {
  const source = sources[sourceUI];
  if (!source) console.warn(`Unsupported pie flow source ${sourceUI}`);
  return source ?? 'edit-pie';
}
