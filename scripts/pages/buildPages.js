// The pages that ship with the app, each one text with its libraries inside: assets/pages/
const { mkdirSync, readFileSync, writeFileSync, existsSync } = require('node:fs');
const { join } = require('node:path');
const { buildSync } = require('esbuild');

/**
 * Taken from this script's own place, so it does not matter in which folder the build is started.
 */
const root = join(__dirname, '../..');

/** The app's letters: a page can’t reach its files. */
const font = readFileSync(join(root, 'assets/fonts/web/ZelvioSans420-latin.woff2')).toString('base64');

/**
 * Each key becomes the name of a JSON file. The head holds the styles and the element that the
 * page draws in; the entry is the script that is bundled to run after it.
 */
const pages = {
  chart: {
    entry: 'src/features/charts/page/main.ts',
    head: `<style>@font-face{font-family:ZelvioSans;src:url(data:font/woff2;base64,${font})}:root{color-scheme:light dark}html,body{background:transparent}#chart{height:100%;min-height:100px;overflow:hidden;touch-action:pan-y;user-select:none;-webkit-user-select:none;-webkit-touch-callout:none}/* The library keeps drags for itself, which only the advanced chart may. */#chart:not(.advanced)>div{touch-action:pan-y!important;overscroll-behavior:auto!important}.advanced{position:relative;display:flex;flex-direction:column;font:.875rem ZelvioSans,system-ui,sans-serif}.bar{display:flex;gap:4px;padding:4px 10px;overflow-x:auto;scrollbar-width:none}.bar>*{flex:none;height:40px;min-width:40px;padding:0 10px;border:0;border-radius:20px;background:var(--surface);color:inherit;font:inherit;display:flex;align-items:center;gap:6px}.plot{flex:1;min-height:0;position:relative}.plot>*{transition:opacity .15s}.waiting .plot>:not(.menu){opacity:0;pointer-events:none}.waiting .plot::after{content:attr(data-missing);position:absolute;inset:10px;display:flex;align-items:center;justify-content:center;border-radius:20px;background:var(--skeleton)}.menu{position:absolute;z-index:9;left:0;top:0;display:grid;grid-auto-flow:column;min-width:220px;padding:6px;border-radius:20px;background:var(--background);box-shadow:0 0 0 1px var(--surface),0 6px 30px #0004}.menu{box-sizing:border-box;outline:0;max-height:calc(100% - 4px);overflow:auto}.menu.more::after{content:"";position:absolute;inset:auto 0 var(--scrolled);height:40px;background:linear-gradient(transparent,var(--background));pointer-events:none}.menu button,.menu input{min-height:40px;padding:0 14px;border:0;border-radius:14px;background:none;color:inherit;font:inherit;text-align:left}.menu input{width:100%;box-sizing:border-box;background:var(--surface)}.menu .option{display:flex;justify-content:space-between;align-items:center}.option svg{display:none}.option[aria-pressed=true]{background:var(--chosen)}.option[aria-pressed=true] svg{display:block}.menu .row{display:flex}.menu .row>:first-child{flex:1}.menu .title{padding:8px 14px 4px;font-size:.75rem;opacity:.6}.menu .save{color:var(--brand)}.menu button:hover,.bar>:hover{background:var(--chosen)}</style><div id="chart"></div>`,
  },
  signature: {
    entry: 'src/features/portfolio-transfers/signature/page/main.ts',
    head: '<style>:root{color-scheme:light dark}html,body{background:transparent;overflow:hidden;overscroll-behavior:none}canvas{display:block;width:100%;height:100%;touch-action:none;user-select:none;-webkit-user-select:none;-webkit-touch-callout:none}</style><canvas></canvas>',
  },
};

/**
 * Bundles each page in memory, puts its script behind its head and writes the result as JSON. It
 * runs synchronously, so the files are there once it returns. An error in a bundle throws before
 * that page's file is touched, and leaves the pages after it unbuilt.
 */
function buildPages() {
  mkdirSync(join(root, 'assets/pages'), { recursive: true });
  for (const [name, { entry, head }] of Object.entries(pages)) {
    // With write off, esbuild hands back the bundle instead of saving it. The iife format lets it
    // run in a plain script tag and keeps its names out of the page's global scope. The targets
    // lower newer syntax but add no missing browser functions. Licence comments are gathered at
    // the end, so they survive the minifying.
    const { outputFiles } = buildSync({
      absWorkingDir: root,
      entryPoints: [entry],
      bundle: true,
      write: false,
      minify: true,
      format: 'iife',
      target: ['chrome90', 'safari15'],
      legalComments: 'eof',
      logLevel: 'warning',
    });
    // The script comes last, since the parser runs it as soon as it is read and the chart's div or
    // the canvas must exist by then. JSON takes care of the quotes and line breaks in the markup.
    const text = JSON.stringify({ body: `${head}<script>${outputFiles[0].text}</script>` });
    const file = join(root, `assets/pages/${name}.json`);
    // A file that stays as it was wakes nobody who watches it.
    if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text);
  }
}

module.exports = { buildPages };
// Builds only when started directly; whoever requires it calls buildPages. The font is read in
// either case, so a missing one already fails on loading.
if (require.main === module) buildPages();
