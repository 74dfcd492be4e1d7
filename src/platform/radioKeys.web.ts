// Browsers handle arrow keys only for their own radio buttons, not for `role="radio"`.

const STEPS = new Map([
  ['ArrowDown', 1],
  ['ArrowRight', 1],
  ['ArrowUp', -1],
  ['ArrowLeft', -1],
]);

window.addEventListener('keydown', (event) => {
  const step = STEPS.get(event.key);
  const radio = event.target instanceof Element && event.target.closest('[role="radio"]');
  const group = radio && radio.closest('[role="radiogroup"]');
  if (!step || !group || event.ctrlKey || event.metaKey || event.altKey) return;
  const radios = [...group.querySelectorAll<HTMLElement>('[role="radio"]:not([aria-disabled="true"])')];
  const next = radios.at((radios.findIndex((one) => one === radio) + step) % radios.length);
  event.preventDefault(); // arrow keys scroll the page
  next?.focus();
  next?.click();
});
