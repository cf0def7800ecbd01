/**
 * The custom scheme that the windows' pages come from stands at the root of the desk's own origin, so that the desk
 * can reach into the frames and root-relative addresses work. This turns one kind of address into the other.
 */
class PageAddresses {
  deskOrigin = "";
  /** Scheme and host of the pages, known from the first one that a window loads. */
  appOrigin: string | null = null;

  forDesk(address: string): string {
    const url = new URL(address);
    if (url.protocol === "http:" || url.protocol === "https:") return address;
    this.appOrigin = `${url.protocol}//${url.host}`;
    return this.deskOrigin + url.pathname + url.search + url.hash;
  }

  forApp(address: string): string {
    const isOurs = this.appOrigin && address.startsWith(`${this.deskOrigin}/`);
    return isOurs ? this.appOrigin + address.slice(this.deskOrigin.length) : address;
  }
}

export const pageAddresses = new PageAddresses();
