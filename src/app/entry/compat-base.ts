// The window is shared with legacy pages: what no screen of the container needs stays as the browser made it.
window.__Zone_disable_blocking = true;
window.__Zone_disable_customElements = true;
window.__Zone_disable_on_property = true;

declare global {
  interface Window extends ZoneGlobalConfigurations {}
}

export {};
