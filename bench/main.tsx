// Minimal React page, with which `npm run bench` compares the client.
import { StrictMode, useEffect } from "react";
import { createRoot } from "react-dom/client";

function EmptyPage() {
  // Set after the first paint, as in the client.
  useEffect(() => {
    requestAnimationFrame(() => setTimeout(() => performance.mark("usable")));
  }, []);
  return <p>Nothing here</p>;
}

createRoot(document.getElementById("root") as HTMLElement).render(
  <StrictMode>
    <EmptyPage />
  </StrictMode>,
);
