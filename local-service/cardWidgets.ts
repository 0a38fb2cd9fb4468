/**
 * Stands in for the card issuer's own script. What it shows lies in closed shadow trees: the page around it can't read it, and is told
 * only that something was shown, copied or set.
 */
export const cardWidgetsScript = `(() => {
  const base = document.currentScript.src.replace(/\\/[^/]*$/, '');
  const ask = async (path, body) => {
    const response = await fetch(base + path, { method: 'POST', headers: { 'Content-Type': 'text/plain' }, body: JSON.stringify(body) });
    if (!response.ok) throw new Error('Refused with ' + response.status);
    return response.status === 204 ? undefined : response.json();
  };
  const toCss = (styles) => Object.entries(styles || {}).map(([name, value]) => name + ':' + value).join(';');
  const open = (id, css, html) => {
    const root = document.getElementById(id).attachShadow({ mode: 'closed' });
    root.innerHTML = '<style>' + css + '</style>' + html;
    return root;
  };
  const copy = (text) => {
    const field = document.createElement('textarea');
    field.value = text;
    field.style.cssText = 'position:fixed;opacity:0';
    const root = document.body.appendChild(document.createElement('div'));
    root.attachShadow({ mode: 'closed' }).append(field);
    field.select();
    const isCopied = document.execCommand('copy');
    root.remove();
    return isCopied;
  };
  const guard = (widget) => async (options) => {
    try {
      await widget(options);
      options.onReady();
    } catch (error) {
      options.onError();
    }
  };

  window.cardWidgets = {
    showCard: guard(async ({ applicationId, token, elements, styles, onCopied }) => {
      const secrets = await ask('/card', { applicationId, token });
      for (const [name, id] of Object.entries(elements)) {
        open(id, 'span{' + toCss(styles.span) + '}', '<span></span>').querySelector('span').textContent = secrets[name];
        const area = document.getElementById(id + '-copy');
        if (area) area.onclick = () => copy(secrets[name].replaceAll(' ', '')) && onCopied();
      }
    }),
    showPin: guard(async ({ applicationId, token, element, styles, buttonText }) => {
      const { pin } = await ask('/pin', { applicationId, token });
      const css = ':host{display:flex;flex-direction:column}span{' + toCss(styles.span) + '}button{' + toCss(styles.showPinButton) + '}';
      const root = open(element, css, '<span>••••</span><button></button>');
      const button = root.querySelector('button');
      button.textContent = buttonText;
      button.onclick = () => {
        root.querySelector('span').textContent = pin;
        button.style.visibility = 'hidden';
      };
    }),
    setPin: guard(async ({ applicationId, userToken, cardToken, setPinToken, element, texts, onSet, onError }) => {
      const css = 'form{font:14px/17px Inter,system-ui,sans-serif;color:#5d6675}label{display:block;margin-bottom:15px}' +
        'input{display:block;box-sizing:border-box;width:280px;height:37px;margin-top:2px;padding:0 12px;border:1px solid #8b93a1;border-radius:10px;font-size:20px;letter-spacing:8px;background:none}' +
        'input:focus{outline:none;border-color:#4a3fe0}button{width:130px;height:37px;border:0;border-radius:19px;color:#fff;background:#4a3fe0;font:500 15px Inter,system-ui,sans-serif}' +
        'button:disabled{opacity:.4}p{color:#b3261e;min-height:17px;margin:10px 0 0}';
      const field = (name) => '<label><b style="font-weight:400"></b><input name="' + name + '" type="password" inputmode="numeric" autocomplete="off"></label>';
      const root = open(element, css, '<form>' + field('pin') + field('again') + '<button disabled></button><p role="alert"></p></form>');
      const form = root.querySelector('form');
      const button = root.querySelector('button');
      const labels = root.querySelectorAll('b');
      [labels[0].textContent, labels[1].textContent, button.textContent] = [texts.pin, texts.again, texts.button];
      const keepDigits = (input) => {
        const digits = input.value.replace(/\\D/g, '').slice(0, 4);
        if (digits !== input.value) input.value = digits;
      };
      form.oninput = () => {
        [form.pin, form.again].forEach(keepDigits);
        button.disabled = !/^\\d{4}$/.test(form.pin.value) || !/^\\d{4}$/.test(form.again.value);
        root.querySelector('p').textContent = '';
      };
      form.onsubmit = async (event) => {
        event.preventDefault();
        const isSame = form.pin.value === form.again.value;
        root.querySelector('p').textContent = isSame ? '' : texts.different;
        if (!isSame) return;
        // Once: what is typed meanwhile sets nothing.
        form.inert = true;
        button.disabled = true;
        try {
          await ask('/set-pin', { applicationId, userToken, cardToken, setPinToken, pin: form.pin.value });
          onSet();
        } catch (error) {
          onError();
        }
      };
    }),
  };
})();
`;
