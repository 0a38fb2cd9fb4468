/** What the website's pages call the theme: light content stands on a dark page. */
export const getWebsiteTheme = (contentType: 'light' | 'dark'): 'light' | 'dark' => (contentType === 'light' ? 'dark' : 'light');
