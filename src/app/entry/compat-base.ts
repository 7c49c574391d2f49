// The window is shared with legacy pages: what no screen of the container needs stays as the browser made it.
Object.assign(globalThis, {
  __Zone_disable_blocking: true,
  __Zone_disable_customElements: true,
} satisfies ZoneGlobalConfigurations);
