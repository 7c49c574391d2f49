import { cta } from '#lumora/builders';

/** On the way to a card's PIN. */
export function pinClick({ title }: { readonly title: string }) {
  const services = `MobileApp|Lumora|Cards|${title}|Services`;
  const name = 'Set\u00a0up\u00a0/\u00a0Reset\u00a0ATM\u00a0PIN';
  return cta(services, [`Services: ${name}`, 'Button', 'Middle'], {
    site_name: 'Banking',
    cta_clicks: 'Click',
    page_inter: `Services:${name}|Button|Middle`,
    action: services,
  });
}
