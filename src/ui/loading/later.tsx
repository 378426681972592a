import { type ComponentType, useEffect, useState } from "react";
import { whyMissing } from "~/core/missing-code";
import { lookForServer } from "~/data/http/look-for-server";
import { onReconnected } from "~/platform/device";

/**
 * A part of a screen whose code no start waits for: `later(async () => (await import("./part")).Part)`. Nothing stands in
 * its place until it has come. What couldn't be loaded comes by itself once there is a connection.
 */
export function later<Props extends object>(load: () => Promise<ComponentType<Props>>): ComponentType<Props> {
  let known: ComponentType<Props> | null = null;
  return function Later(props) {
    const [Part, setPart] = useState(() => known);
    useEffect(() => {
      if (Part) return;
      const begin = async () => {
        try {
          known = await load();
          setPart(() => known);
        } catch (error) {
          reportError(error);
          // There may have been a connection all the time.
          if ((await whyMissing()).why === "offline") void lookForServer(String(error));
        }
      };
      void begin();
      return onReconnected(() => void begin());
    }, [Part]);
    return Part && <Part {...props} />;
  };
}
