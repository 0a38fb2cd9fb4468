/** The names of buttons that show nothing but an icon, by the first word of the icon's name. */
const iconNames = [
  'back',
  'calendar',
  'clear',
  'close',
  'copy',
  'delete',
  'download',
  'edit',
  'external',
  'filter',
  'help',
  'history',
  'info',
  'more',
  'search',
  'send',
  'settings',
  'share',
  'status',
];

export const computedTexts = {
  'Accessibility.{}': iconNames,
  'Accessibility.panel.{}': ['bottom', 'left', 'right', 'top'],
  'UIControls.missing.{}': ['amount', 'choice', 'consent', 'documents', 'entry', 'funds', 'split', 'step'],
};
