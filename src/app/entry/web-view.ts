/** What the web view needs before the container runs: frames broken out of, fine lines, a screen kept awake. */

/** The page starts hidden and shows only where every frame around it belongs to its own host. */
export function breakFrames(): void {
  const { top } = window;
  if (!top || isFramedByOwnHost(top)) {
    Object.assign(document.documentElement.style, { display: 'block', visibility: 'visible' });
  } else {
    top.location.href = location.href;
  }
}

function isFramedByOwnHost(top: Window): boolean {
  try {
    for (let frame: Window = window; frame !== top; frame = frame.parent) {
      if (frame.location.hostname !== top.location.hostname) return false;
    }
    return true;
  } catch {
    // A foreign frame does not even say where it is.
    return false;
  }
}

/** Which of the four style sheets draws lines for a screen of this pixel ratio. */
export const retinaStep = (ratio = 0): number => Math.min(Math.round(ratio), 4) || 3;

/** The web view of iOS 15.4 freezes when nothing happens on the page. */
export function keepAwake(): void {
  setInterval(() => {
    // eslint-disable-next-line no-console -- the line itself keeps the web view going
    console.log('');
    const sign = document.getElementById('webviewactive');
    if (sign) sign.textContent = ' ';
  }, 1000);
}
