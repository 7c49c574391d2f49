/** Stands in for a map service's script: a plain ground without tiles, and a button for each marker. */
import type { DrawMap, MapPlan, Marker, Position } from '#base/maps/contract';
import { memberAt } from '#base/member-at';

/**
 * The script places each element by its left and top in percent, and translate then moves its
 * middle there. Buttons are raised further, so that the pin's tip stands near the place. A button
 * draws the pin only while it is empty, and the note takes no room until it has words.
 */
const styles = `
  .plain-map { position: relative; height: 100%; min-height: inherit; overflow: hidden; background: center / 3rem 3rem
    linear-gradient(var(--paper) 2px, transparent 0), center / 3rem 3rem linear-gradient(90deg, var(--paper) 2px, var(--good-soft) 0); }
  .plain-map > * { position: absolute; translate: -50% -50%; }
  .plain-map button { display: grid; place-items: center; width: var(--touch); height: var(--touch); padding: 0; border: 0;
    background: none; translate: -50% -80%; cursor: pointer; }
  .plain-map button:empty::before { content: ''; width: 1.5rem; height: 1.5rem; border: 0.45rem solid var(--action);
    border-radius: 50% 50% 0; background: var(--paper); rotate: 45deg; box-sizing: border-box; }
  .plain-map img { width: 2rem; }
  .plain-map span { width: 1rem; height: 1rem; border: 3px solid var(--paper); border-radius: 50%; background: var(--series-3);
    box-shadow: var(--shadow-card); }
  .plain-map p { inset: auto var(--space-2) var(--space-2); padding: var(--space-2) var(--space-3); border-radius: var(--radius-s);
    background: var(--paper); box-shadow: var(--shadow-card); font-size: var(--text-s); translate: none; }
  .plain-map p:empty { display: none; }
`;

/** The middle of the view, and the degrees from one of its edges to the other. */
function viewOf({ centre, markers, own, zoom }: MapPlan): Position & { span: number } {
  // Each step of zoom halves the degrees in view: 0 shows 360 and 3 shows 45. Without a zoom, the
  // view is fitted to the places.
  if (zoom !== undefined) return { lat: centre.lat, lng: centre.lng, span: 360 / 2 ** zoom };
  const places = [centre, ...markers, own ?? centre];
  const [lat, lng] = (['lat', 'lng'] as const).map((axis) => {
    const degrees = places.map((place) => Number(place[axis]));
    const [least, most] = [Math.min(...degrees), Math.max(...degrees)];
    return { middle: (least + most) / 2, span: most - least };
  }) as [{ middle: number; span: number }, { middle: number; span: number }];
  // Both axes share the wider span, with half as much again for a margin. Latitudes from 10 to
  // 10.4 and longitudes from 20 to 20.2 give 1.5 * 0.4 = 0.6 degrees. The least span keeps a
  // single place from making it zero, by which put would divide.
  return { lat: lat.middle, lng: lng.middle, span: 1.5 * Math.max(lat.span, lng.span, 0.002) };
}

const draw: DrawMap = (holder, plan) => {
  const view = viewOf(plan);
  const ground = Object.assign(document.createElement('div'), { className: 'plain-map' });
  const note = document.createElement('p');

  function put(element: HTMLElement, { lat, lng }: Position): void {
    // Shares of the width and height. Latitude grows upwards but top grows downwards, hence the
    // minus: at 10.4, in a view of 0.6 degrees around 10.2, top is 0.5 - 0.2 / 0.6, about 17%.
    const [left, top] = [0.5 + (lng - view.lng) / view.span, 0.5 - (lat - view.lat) / view.span];
    // What lies outside the view is never added to the ground.
    if (Math.min(left, top) < 0 || Math.max(left, top) > 1) return;
    Object.assign(element.style, { left: `${100 * left}%`, top: `${100 * top}%` });
    ground.append(element);
  }

  function buttonOf(marker: Marker): HTMLElement {
    const button = Object.assign(document.createElement('button'), { type: 'button' });
    button.setAttribute('aria-label', marker.label ?? `${marker.lat}, ${marker.lng}`);
    if (marker.iconUrl) {
      // An icon that fails to load is removed, which leaves the button empty and so brings back
      // the drawn pin.
      const icon = Object.assign(new Image(), { src: marker.iconUrl, alt: '', onerror: () => icon.remove() });
      button.append(icon);
    }
    button.addEventListener('click', () => {
      note.textContent = marker.label ?? '';
      plan.onPick?.(marker);
    });
    return button;
  }

  ground.addEventListener('click', ({ target, offsetX, offsetY }) => {
    // Clicks on markers bubble up to here. Without this check they would clear the note that the
    // button has just set, and count as taps on the ground.
    if (target !== ground) return;
    note.textContent = '';
    // The reverse of what put does: a tap at three quarters of the width lies a quarter of the
    // span east of the middle.
    plan.onTap?.({
      lat: view.lat - (offsetY / ground.offsetHeight - 0.5) * view.span,
      lng: view.lng + (offsetX / ground.offsetWidth - 0.5) * view.span,
    });
  });
  // It goes in before the markers, so that they lie above it.
  if (plan.own) put(document.createElement('span'), plan.own);
  // Of two in one place, the first lies on top.
  for (const marker of plan.markers.toReversed()) put(buttonOf(marker), marker);
  ground.append(note, Object.assign(document.createElement('style'), { textContent: styles }));
  holder.append(ground);
  // The styles and the note are inside the ground, so they go with it.
  return () => ground.remove();
};

/**
 * The browser names the current script only while it first runs, so the address is read at once
 * and not in a later callback.
 */
const callback =
  new URL((document.currentScript as HTMLScriptElement).src).searchParams.get('callback') ?? '';
(memberAt(window, callback) as (draw: DrawMap) => void)(draw);
